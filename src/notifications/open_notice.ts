import { QVApp } from '../app';
import { loadNoticeTables } from './notice_tables';

/** Shows one of the app's own notices whole; `viewing_insights` marks the insights tab meanwhile. */
export function openNotice(id: string, viewing_insights = false): void {
  QVApp.ui.openLate(
    () => Promise.all([import('./one_off'), loadNoticeTables()]),
    ([code]) => code.openNotice(id, viewing_insights),
  );
}
