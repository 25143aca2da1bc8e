/** What the web view does beside showing the page. */
export const web = {
  /** Loads a picture off screen: `ok` when it can be shown. */
  testPicture(address: string, ok?: () => void, fail?: () => void): void {
    const picture = new Image();
    picture.onload = () => ok?.();
    picture.onerror = () => fail?.();
    picture.src = address;
  },
};
