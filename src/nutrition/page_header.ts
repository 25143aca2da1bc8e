import { device_type } from '../common/device';
import { richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import type { TextKey } from '../res';

/** The name of a page, where no floating bar shows it. */
export function pageHeader(title: TextKey): Description | false {
  return device_type === 'Tablet' && { cls: 'primary_header nutrition_header', content: richText(title) };
}
