/*
 * Shows the exercises removed for good as a list in which several can be selected. A tablet lays
 * the page over the settings, a phone makes it the next card. Each tap is passed on at once as a
 * preference change, while the row stays in place, so that a second tap can undo it;
 * `downloadOpenExclusions` later takes the selected rows out of the store.
 */
import './exclusions_page.css';
import { QVApp } from '../app';
import { toolbar_background_color } from '../common/constants';
import { device_type } from '../common/device';
import { type Markup, markup, richText } from '../platform/markup';
import { type AnyRecord, Container, type Description, find } from '../platform/screen';

const page_id = 'exercise_exclusions_list_container';

/** Shows the exercises that the user has removed for good, to take some of them back. */
export function showExerciseExclusionsList(): void {
  const page = find(page_id);
  if (device_type === 'Tablet') {
    if (page) page.show();
    else find('settings_view', Container)?.add(pageOverPreferences());
    return;
  }
  const cards = find('training_settings_contents', Container);
  if (!page) {
    // The third card holds whichever further page was opened last, and `openFurtherPage` uses the
    // same place. Left there, the old page would stand before the new one. A list that is still
    // there is reused as it is.
    cards?.pages[2]?.destroy();
    cards?.add(exclusionsPage());
  }
  cards?.next();
}

function exclusionsPage(): Description {
  return {
    id: page_id,
    layout: 'vertical',
    items: [
      {
        type: 'component',
        cls: 'question_container',
        content: richText('settings_header_exercise_exclusions_page_body'),
      },
      {
        type: 'list',
        id: 'exercise_exclusions_list',
        flex: 1,
        store: 'exercise_exclusions_store',
        selection: 'many',
        template: exerciseRow,
        listeners: {
          // Selecting takes an exercise back, so it is the exclusion that is removed; deselecting
          // adds the exclusion again.
          select: (_list, exercise: AnyRecord) => tell('exercise_exclusion_remove', exercise),
          deselect: (_list, exercise: AnyRecord) => tell('exercise_exclusion_add', exercise),
        },
      },
    ],
  };
}

/** On a tablet it has a bar of its own, which leads back to the preferences. */
function pageOverPreferences(): Description {
  const page = exclusionsPage();
  const bar = {
    type: 'toolbar',
    docked: 'top',
    cls: `context_toolbar ${toolbar_background_color}`,
    title: richText('settings_header_exercise_exclusions_page'),
    items: [QVApp.ui.loadContextBackButton(), QVApp.ui.loadEmptyButtonRightNoClass()],
  } as const;
  // `items` has to follow the spread, which would otherwise replace it and drop the bar. Hiding
  // the page fetches the exclusions anew.
  return {
    ...page,
    laid_over: true,
    full_screen: true,
    items: [bar, ...(page.items ?? [])],
    listeners: { hide: () => QVApp.exercises.downloadExerciseExclusions() },
  };
}

function exerciseRow(exercise: AnyRecord): Markup {
  // The name becomes part of a path, so special characters are encoded: a space turns into `%20`.
  const picture = encodeURIComponent(exercise.get('img_url'));
  return markup`<div class="excluded_exercise"><img class="excluded_picture" src="resources/images/exercises/square/${picture}.jpg" alt=""><span>${exercise.get('ex_name')}</span></div>`;
}

function tell(type: string, exercise: AnyRecord): void {
  QVApp.preferences.preferenceToggleUpdate(type, exercise.get('ex_id'), null, null, null, true);
}
