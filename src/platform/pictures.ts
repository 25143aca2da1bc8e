/** Held, so that the web view keeps them at hand. */
const pictures = new Map<string, HTMLImageElement>();

/**
 * Fetches the pictures of a screen ahead: asked for when it opens, they would come after its words. One that can't be
 * had keeps nobody from the screen.
 */
export async function loadPictures(paths: readonly string[]): Promise<void> {
  const asked = paths.map(path => Object.assign(new Image(), { src: path }));
  for (const picture of asked) pictures.set(picture.src, picture);
  await Promise.allSettled(asked.map(picture => picture.decode()));
}
