import './photo_answer.css';
import { QVApp } from '../app';
import { markChosen, setChosen } from '../common/screen/chosen_option';
import { type Content, markup } from '../platform/markup';
import type { Component, Description } from '../platform/screen';

/** The tests whose pictures are twice as wide as high */
const lying_tests = new Set([844, 848, 851, 853]);
/** Those of other tests by how wide they are for their height: three quarters unless stated. */
const shapes: Readonly<Record<number, number>> = { 843: 1, 846: 1, 847: 1.3, 849: 1 };

/**
 * Two pictures of what may happen, the poor outcome first. The one that is tapped is the answer, 1 or 0. By `detail` the
 * server tells where the test was taken.
 */
export function photoAnswer(
  test_id: number,
  names: readonly [Content, Content],
  detail: string,
): Description {
  const stored = QVApp.preferences.preferenceText(String(test_id));
  const shape = shapes[test_id] ?? 0.75;
  const photo = (value: 1 | 0): Description => ({
    type: 'button.circle',
    id: `fitness_test_options_${test_id}_${value}`,
    ...(value && { cls: 'failed_test' }),
    content: markup`<span class="two_choice_image_buttons" style="--shape: ${shape}; background-image: url(resources/images/exercises/fitness_tests/${test_id}_${2 - value}.jpg)"></span><span class="option_name capital_first">${names[1 - value]}</span>`,
    listeners: {
      initialize: ({ element }: Component) => setChosen(element, stored === String(value)),
    },
    handler: (button: Component) => {
      markChosen(button);
      QVApp.preferences.giveAnswer({
        type: String(test_id),
        kind: 'fitness_tests',
        text: value,
        detail,
        category_2nd_tier: 'two_choice',
      });
    },
  });
  return {
    id: `fitness_test_options_${test_id}`,
    cls: `fitness_test_options options ${lying_tests.has(test_id) ? 'lying_figures' : ''}`,
    layout: 'horizontal',
    items: [photo(1), photo(0)],
  };
}
