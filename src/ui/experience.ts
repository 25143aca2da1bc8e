import * as stored from '../common/stored';
import { Container, type Description, find } from '../platform/screen';

let shown_id = '';

/** Notes what the user looks at. */
export function noteExperience(shown: 'training' | 'nutrition' | 'dashboard'): void {
  stored.experience_saved.set(shown);
}

/** Puts an experience into the main view; the one before has ended by then. */
export function showExperience(pages: Description): Container | undefined {
  shown_id = String(pages.id);
  return mainView()?.add(pages) as Container | undefined;
}

/** What holds the navigation and the experience of the moment. */
export function mainView(): Container | undefined {
  return find('main_view', Container);
}

/** The pages of the experience on the screen; on tablets a container that has them side by side. */
export function currentPages(): Container | undefined {
  return find(shown_id, Container);
}
