import { whenLineIsBack } from './missing_files';

/** Held, so that the web view keeps them at hand. */
const pictures = new Map<string, HTMLImageElement>();

/**
 * Fetches the pictures of a screen ahead: asked for when it opens, they would come after its words. The screen opens also
 * where one can't be had.
 */
export async function loadPictures(paths: readonly string[]): Promise<void> {
  const asked = paths.map(path => Object.assign(new Image(), { src: path }));
  for (const picture of asked) pictures.set(picture.src, picture);
  await Promise.allSettled(asked.map(picture => picture.decode()));
}

/** A picture that can't be had leaves its place empty, without the browser's sign for it, until the line is back. */
export function hideMissingPictures(): void {
  const hide = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) void hideUntilThere(target, 'src', 'content-visibility');
    if (target instanceof SVGImageElement) void hideUntilThere(target, 'href', 'visibility');
  };
  window.addEventListener('error', hide, { capture: true });
}

/** `style` hides the sign, and leaves the ground on which the picture stands. */
async function hideUntilThere(
  picture: HTMLImageElement | SVGImageElement,
  source: string,
  style: string,
): Promise<void> {
  picture.style.setProperty(style, 'hidden');
  picture.addEventListener('load', () => picture.style.removeProperty(style), { once: true });
  await whenLineIsBack();
  const is_missing = picture.style.getPropertyValue(style) !== '';
  if (is_missing && picture.isConnected) picture.setAttribute(source, picture.getAttribute(source)!);
}
