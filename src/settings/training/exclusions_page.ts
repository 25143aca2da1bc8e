/*
 * Lists the exercises the user has excluded and lets them take some back. Rows come from a store
 * that is found by its id, and each change of selection is sent as an answer with the id of the
 * exercise. When the page hides, downloadOpenExclusions runs.
 */
import { emptyMessage } from '../../common/screen/empty_message';
import { exercisePicture } from '../../common/server/media';
import '../../common/screen/option_row.css';
import './exclusions_page.css';
import { QVApp } from '../../app';
import { questionHeading } from '../../common/screen/questions';
import { markup, richText } from '../../platform/markup';
import type { AnyRecord, Description } from '../../platform/screen';
import { text } from '../../res';
import { downloadOpenExclusions } from '../closing';
import { openFurtherPage } from '../further_page';

/** Shows the exercises that the user has removed for good, to take some of them back. */
export function openExclusions(): void {
  openFurtherPage(exclusionsPage(), richText('settings_header_exercise_exclusions_page'));
}

function exclusionsPage(): Description {
  return {
    id: 'exercise_exclusions_list_container',
    layout: 'vertical',
    listeners: { hide: downloadOpenExclusions },
    items: [
      questionHeading(richText('settings_header_exercise_exclusions_page_body')),
      {
        type: 'list',
        id: 'exercise_exclusions_list',
        cls: 'option_cards',
        spoken_name: text('settings_header_exercise_exclusions_page'),
        flex: 1,
        store: 'exercise_exclusions_store',
        selection: 'many',
        empty_text: emptyMessage(
          'qv-icon-dumbbell2',
          richText('settings_header_exercise_exclusions_page_none'),
        ),
        template: (exercise: AnyRecord) =>
          markup`<div class="in_row option_row"><img class="excluded_picture" src="${exercisePicture(exercise.get('ex_id'))}" alt=""><span class="option_row_name capital_first">${exercise.get('ex_name')}</span></div>`,
        listeners: {
          // A selected row means that the exercise is wanted again, so selecting removes the
          // exclusion and deselecting puts it back. The row itself is not taken out here, which
          // lets the user change their mind while the page is open.
          select: (_list, exercise: AnyRecord) => tell('exercise_exclusion_remove', exercise),
          deselect: (_list, exercise: AnyRecord) => tell('exercise_exclusion_add', exercise),
        },
      },
    ],
  };
}

/**
 * The two types are opposites, so a row tapped twice sends a removal and then an addition for the
 * same exercise.
 */
function tell(type: 'exercise_exclusion_add' | 'exercise_exclusion_remove', exercise: AnyRecord): void {
  QVApp.preferences.giveAnswer({ type, text: exercise.get('ex_id') });
}
