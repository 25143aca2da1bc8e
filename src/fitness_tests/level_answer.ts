/*
 * Builds the answer part of a fitness test with levels: a strip in which the user looks through
 * the levels, and a button that gives the one chosen there as the answer. The strip's events drive
 * SlideSelect, which holds the choice and finds the button and the ring by the ids given here, so
 * both files have to spell these alike. The level reached is read from the preferences whenever it
 * is needed, not kept.
 */
import './level_answer.css';
import { QVApp } from '../app';
import { exercisePicture } from '../common/server/media';
import type { Store } from '../platform/data';
import { type Markup, markup, richText } from '../platform/markup';
import { type AnyRecord, type Description, find, type RowTouch } from '../platform/screen';
import { text } from '../res';
import { SlideSelect } from './slide_select';
import type { FitnessTestDetail } from './test_records';

/**
 * No answer yet, or a text that is no number, counts as 0.
 */
const reachedLevel = (test_id: number) => Number(QVApp.preferences.preferenceText(String(test_id))) || 0;

/** The strip then has room before its window, and the question's hint stands there. */
export const opensAtFirstLevel = (test_id: number): boolean => reachedLevel(test_id) <= 1;

/** The levels of a test as a strip of pictures, and the button for the one in its middle. */
export function levelAnswer(test_id: number, levels: Store<FitnessTestDetail>): Description[] {
  const id = String(test_id);
  // A function, so that a refresh of the strip marks the pictures by the level reached at that
  // time.
  const reached = () => reachedLevel(test_id);
  return [
    {
      id: `fit_test_levels_${id}`,
      cls: 'fit_test_levels',
      items: [
        opensAtFirstLevel(test_id) && {
          cls: 'before_levels',
          content: richText('settings_fitness_tests_best_guess'),
        },
        { id: `fit_test_selected_circle${id}`, cls: 'selected_item_circle', hidden: true },
        {
          type: SlideSelect,
          id: `fitness_test_options_${id}`,
          cls: 'fitness_test_options horizontal_list options',
          own: { test_id },
          spoken_name: text('settings_list_fitness_tests'),
          store: levels,
          template: record => levelPicture(record, reached()),
          listeners: {
            redraw: (strip: SlideSelect) => {
              // Level n stands at place n − 1: 0 and 1 reached both give place 0, 3 gives 2, and
              // 15 with 12 levels gives 11.
              strip.select(Math.min(Math.max(reached(), 1), levels.count()) - 1);
              strip.snapToSelected(false);
            },
            painted: (strip: SlideSelect) => strip.snapToSelected(false),
            scroll: (strip: SlideSelect) => strip.scrollingList(),
            scrollend: (strip: SlideSelect) => strip.snapToSelected(),
            // Chooses first, as snapToSelected glides to whatever is selected.
            rowtap: (strip: SlideSelect, { place }: RowTouch) => {
              strip.select(place);
              strip.snapToSelected();
            },
          },
        },
      ],
    },
    {
      type: 'button.ripple',
      id: `fit_test_selection_button_${id}`,
      cls: 'single_button level_button',
      icon: 'ion-checkmark',
      text: richText('settings_fitness_tests_this_one'),
      handler: () => takeLevel(id),
    },
  ];
}

function levelPicture(level: AnyRecord, reached: number): Markup {
  const value: number = level.get('value');
  const picture = exercisePicture(level.get('img_url'));
  // The width has to equal window_width in slide_select.ts, by which the strip measures its
  // window.
  return markup`<div class="workout_item ${value <= reached && 'completed_exercise'}" id="select_value_${value}"><img src="${picture}" width="75" height="75" alt="${level.get('name')}"></div>`;
}

function takeLevel(test_id: string): void {
  const level = find(`fitness_test_options_${test_id}`, SlideSelect)?.selected[0]?.get('value');
  // Without the strip or a selected row there is nothing to give.
  if (level === undefined) return;
  QVApp.preferences.giveAnswer({
    type: test_id,
    kind: 'fitness_tests',
    text: level,
    detail: test_id,
    category_2nd_tier: 'select',
  });
}
