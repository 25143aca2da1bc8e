import { QVApp } from '../../app';
import { weekdayName } from '../../common/days';
import { current_lang } from '../../common/device';
import { questionHeading, withSubhead } from '../../common/screen/questions';
import type { Language } from '../../platform/languages';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, find } from '../../platform/screen';
import { openFurtherPage } from '../further_page';
import { musclesOfDay } from './muscle_schedule';

let opened_day = '';

/** Opens the body on which the user chooses the muscles of a weekday. */
export function showMusclesOfDay(day: string): void {
  opened_day = day;
  openFurtherPage(
    {
      id: 'muscles_schedule_container',
      scroll: 'vertical',
      items: [
        question(day),
        QVApp.bodymaps.maps.muscleChoice(`individual_day_${day}`, () => storedMuscles(day)),
      ],
    },
    titleOf(day),
  );
}

/** Its dash ends a line, and begins none. */
function titleOf(day: string): Markup {
  return markup`${richText('settings_header_muscles_schedule_short')}\u00a0- ${weekdayName(day)}`;
}

/** Marks on the open body what is stored for its day, which may have changed without a tap. */
export function refreshMusclesOfDay(): void {
  if (!find('muscles_schedule_container')) return;
  const day = opened_day;
  const type = `individual_day_${day}` as const;
  const stored = storedMuscles(day);
  const marked = QVApp.bodymaps.maps.selectedMuscles(type);
  const differs = (muscle: string) => stored.includes(muscle) !== marked.includes(muscle);
  for (const muscle of new Set([...stored, ...marked].filter(differs))) {
    QVApp.bodymaps.maps.toggleMuscle(`muscle_map${type}_${muscle}_`);
  }
}

function storedMuscles(day: string): string[] {
  return musclesOfDay(QVApp.preferences.findPreference(day)?.get('display_order'));
}

function question(day: string): Description {
  const key = 'settings_header_muscles_schedule_individual_day';
  // In Chinese the sentence goes on after the day.
  const end = current_lang === 'zh' && richText(`${key}_2`);
  // French keeps a question mark apart from the word, Chinese has one as wide as a character.
  const marks: { [Name in Language]?: string } = { fr: '\u202f?', zh: '？' };
  const weekday = markup`<span class="weekday_in_sentence">${weekdayName(day)}</span>`;
  const asked = markup`${richText(key)}${weekday}${end}${marks[current_lang] ?? '?'}`;
  return { ...questionHeading(withSubhead(asked, `${key}_sub`)), id: 'muscles_schedule_content_header' };
}
