import { device_type } from '../common/device';
import { pageTitle } from '../common/screen/page_title';
import { richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import type { TextKey } from '../res';

/** The name of a page, where no floating bar shows it. */
export function pageHeader(title: TextKey): Description | false {
  return device_type === 'Tablet' && pageTitle(richText(title), 'primary_header');
}
