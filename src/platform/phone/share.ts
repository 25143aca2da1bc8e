import { ask, isSimulated } from './layer';

/** Hands a message and a picture to a social network's app. */
export const share = {
  /** Facebook takes the picture alone. A user who cancels is no failure: then neither callback runs. */
  post(
    network: 'facebook' | 'twitter',
    message: string,
    picture: string,
    ok?: () => void,
    fail?: (text: string) => void,
  ): void {
    const text = network === 'facebook' ? '' : message;
    ask('share.post', [network, text, picture], () => shareFrom(text, picture), ok, fail);
  },
};

async function shareFrom(text: string, picture: string): Promise<void> {
  if (!navigator.share || isSimulated('share')) throw new Error('not installed');
  const file = await fetchPicture(picture);
  const with_file = { text, files: file ? [file] : [] };
  const with_address = { text: `${text} ${picture}`.trim() };
  try {
    await navigator.share(file && navigator.canShare?.(with_file) ? with_file : with_address);
  } catch (error) {
    // The user has cancelled, or tapped twice: the first tap's choice of an app is still open.
    if (['AbortError', 'InvalidStateError'].includes((error as Error).name)) return new Promise(() => {});
    throw error;
  }
}

/** The picture, if it comes soon: some seconds after the tap a browser lets nothing be shared any more. */
async function fetchPicture(address: string): Promise<File | undefined> {
  try {
    const picture = await (await fetch(address, { signal: AbortSignal.timeout(2000) })).blob();
    // A network may answer with a page of its own.
    if (!picture.type.startsWith('image/')) return undefined;
    return new File([picture], address.split('/').at(-1)!, { type: picture.type });
  } catch {
    return undefined;
  }
}
