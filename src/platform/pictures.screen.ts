/*
 * Makes a picture fail, waits until it is hidden, then says that the line is back and waits for it
 * to show again.
 */
import { expect, test, vi } from 'vitest';
import { noteLineBack } from './missing_files';
import { hideMissingPictures } from './pictures';

const there = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';

test.each([
  ['img', 'src', 'content-visibility'],
  ['image', 'href', 'visibility'],
] as const)('an <%s> that fails shows nothing until the line is back', async (name, source, style) => {
  hideMissingPictures();
  document.body.innerHTML = `<img alt=""><svg><image width="9" height="9"/></svg>`;
  const picture = document.querySelector<HTMLElement | SVGElement>(name)!;
  const hiding = () => picture.style.getPropertyValue(style);

  picture.setAttribute(source, 'data:image/gif;base64,AAAA');
  await vi.waitFor(() => expect(hiding()).toBe('hidden'));

  // The second try sets the source to what getAttribute gives, so this false answer lets it load,
  // and the load event takes the style away.
  const asked = vi.spyOn(picture, 'getAttribute').mockReturnValue(there);
  noteLineBack();
  await vi.waitFor(() => expect(hiding()).toBe(''));
  expect(asked).toHaveBeenCalledWith(source);
});
