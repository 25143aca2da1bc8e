import { QVApp } from '../app';
import { weekdayName } from '../common/days';
import { current_lang } from '../common/device';
import { markup, richText } from '../platform/markup';
import type { Description } from '../platform/screen';
import { showFurtherPage } from './further_page';
import { withSubhead } from './section_header';

/** Opens the body on which the user chooses the muscles of a weekday. */
export function showMusclesOfDay(day: string): void {
  showFurtherPage(
    {
      id: 'muscles_schedule_container',
      scroll: 'vertical',
      items: [question(day), QVApp.bodymaps.getInteractiveMuscleSVG(`individual_day_${day}`)],
    },
    markup`${richText('settings_header_muscles_schedule_short')} - ${weekdayName(day)}`,
  );
}

function question(day: string): Description {
  const key = 'settings_header_muscles_schedule_individual_day';
  // In Chinese the sentence goes on after the day.
  const end = current_lang === 'zh' && richText(`${key}_2`);
  return {
    type: 'component',
    id: 'muscles_schedule_content_header',
    cls: 'question_container',
    content: withSubhead(markup`${richText(key)}${weekdayName(day)}${end}?`, `${key}_sub`),
  };
}
