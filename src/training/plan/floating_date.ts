import { QVApp } from '../../app';
import { Container, find, viewport } from '../../platform/screen';

/** Has another day than today stay in sight on the pages behind the list, which shows it in its own header. */
export function addFloatingDate(): void {
  if (QVApp.shell.device_type === 'Tablet' || find('date_header_floating')) return;
  const date = viewport.add(QVApp.ui.loadDateHeaderFloating());
  date.setDrawn(find('training_carousel', Container)?.activeIndex !== 0);
}
