import { Container, type Description, find } from '../platform/screen';

let shown_id = '';

/** Puts an experience into the main view; the one before has ended by then. */
export function showExperience(pages: Description): Container | undefined {
  shown_id = String(pages.id);
  return find('main_view', Container)?.add(pages) as Container | undefined;
}

/** The pages of the experience on the screen; on tablets a container that has them side by side. */
export function currentPages(): Container | undefined {
  return find(shown_id, Container);
}
