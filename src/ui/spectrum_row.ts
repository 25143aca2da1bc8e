import { button_xtype } from '../common/constants';
import './spectrum_row.css';
import { QVApp } from '../app';
import { type Content, type Markup, markup } from '../platform/markup';
import { type Component, Container, type Description, find } from '../platform/screen';
import { writeStored } from '../platform/storage';
import { after, type Task } from '../platform/tasks';

/** What waits to tell that a rating of the set's difficulty has arrived. */
export let complete_loading_indicator_recommendation_feedback: Task | undefined;

const chosen = 'image_button_selected';

// A screen reader says the text that stands under the icon, or else the value.
function circle(icon: string, value: string, text_id: string): Markup {
  return markup`<div><div class="circle_box"><div class="circle_content"><div><div class="icon-font-div ${icon}" role="img" aria-label="${value}" aria-labelledby="${text_id}"></div></div></div></div></div>`;
}

function optionButton(
  type: string,
  value: string,
  icon: string,
  position: number,
  text_id: string,
): Description {
  const id = `${type}${value}`;
  return {
    id,
    own: { value, type, position },
    content: circle(icon, value, text_id),
    handler: (button: Component) => radioButton(type, value, button),
  };
}

function label(id: string, text: Content, side: string): Description {
  return {
    type: 'component',
    id,
    cls: `option_name_container option_name_${side}`,
    flex: 1,
    content: markup`<div class="option_name">${text}</div>`,
  };
}

function header(type: string, text: Content, expandable: boolean): Description {
  return {
    type: expandable ? button_xtype : 'component',
    id: `experience_question_${type}`,
    cls: 'button_nostyle plaintext_button',
    content: markup`<div class="question_container">${text}</div>`,
    handler: () => find(type)?.toggleClass('multiple_choice_buttons_expanded'),
  };
}

/**
 * A row of round options, of which one is chosen: an icon class or "empty" for each, its value, and texts for both
 * ends or for each option. A header that is expandable shows and hides the details of the texts.
 */
export function loadSpectrumRadioButtons(
  type: string,
  button_content: readonly string[],
  button_id: readonly (string | number)[],
  text_content: readonly Content[],
  header_text?: Content,
  alternate_theme = 'button.circle',
  expandable = false,
): Description {
  const is_option = (icon: string) => icon !== 'empty';
  const ends = [button_content.findIndex(is_option), button_content.findLastIndex(is_option)];
  const has_ends = text_content.length < 3;
  const buttons = button_content.map((icon, position) => {
    if (!is_option(icon)) {
      return { type: 'component', id: `spectrum_empty_${type}_${position}`, cls: 'spectrum_empty' };
    }
    const text_id = `${type}_text_${has_ends ? ends.indexOf(position) : position}`;
    return optionButton(type, String(button_id[position]), icon, position, text_id);
  });
  const sides = has_ends ? ['left', 'right'] : text_content.map(() => 'centered');
  return {
    id: type,
    cls: 'nested_question_answer',
    layout: 'vertical',
    pack: 'center',
    align: 'center',
    items: [
      header_text === undefined ? null : header(type, header_text, expandable),
      {
        id: `${type}_slider`,
        cls: 'multiple_choice_buttons',
        layout: 'vertical',
        pack: 'center',
        items: [
          {
            id: `${type}_container`,
            layout: 'horizontal',
            align: 'center',
            item_defaults: { type: alternate_theme, flex: 1 },
            items: buttons,
          },
          {
            id: `${type}_button_list`,
            layout: 'horizontal',
            align: 'start',
            items: text_content.map((text, place) => label(`${type}_text_${place}`, text, sides[place]!)),
          },
        ],
      },
    ],
  };
}

/** What a choice does, by the type of its row; all other rows answer a preference. */
const actions: Partial<Record<string, (text: string, type: string) => void>> = {
  feedback_stars(text) {
    QVApp.account.determineFeedbackInterface(text);
    writeStored('rate_us', 'true');
  },
  recommendation_feedback(text) {
    QVApp.timers.uploadExerciseFeedback(text);
    complete_loading_indicator_recommendation_feedback = after(750, () =>
      QVApp.timers.completeLoadingIndicator('recommendation_feedback_slider'),
    );
  },
  feeling_options(text) {
    if (document.getElementById('muscle_map_sore_header')) after(1500, showSoreMuscles);
    QVApp.timers.uploadExerciseFeelingCheck(text);
  },
  exercise_type: text => QVApp.plan.setExerciseMoreType(text),
  notification_intensity: (text, type) => QVApp.notifications.setNotificationIntensity(type, text),
};

function showSoreMuscles(): void {
  const sheet = find('feeling_sheet', Container);
  const sore_header = document.getElementById('muscle_map_sore_header');
  if (sore_header && sheet?.own.feeling_type === 'preworkout') sheet.scrollToElement(sore_header, 10);
}

/** Marks an option of a row as chosen and does what the choice stands for. */
export function radioButton(type: string, text: string, selected_item: Component): void {
  for (const element of find(`${type}_slider`)?.element.querySelectorAll(`.${chosen}`) ?? []) {
    element.classList.remove(chosen);
  }
  selected_item.addClass(chosen);
  const act = actions[type];
  if (act) act(text, type);
  else QVApp.preferences.preferenceToggle(type, text, true);
  // The chosen option is larger; the row keeps that room, so that nothing jumps when the choice moves.
  after(700, () => {
    const row = find(`${type}_container`);
    const height = row?.query(`.${chosen}`)?.offsetHeight;
    if (height) row?.setSizes({ min_height: height });
  });
}
