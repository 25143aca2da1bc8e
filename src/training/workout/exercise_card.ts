import { device_type } from '../../common/device';
import { largePicture } from '../../common/exercises/large_pictures';
import { doneWord } from '../../common/screen/done_word';
import { exercisesStore, nextExercise, placeOf } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import './exercise_card.css';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, Container, type Description, the } from '../../platform/screen';
import { text } from '../../res';
import { performanceButton, tickButtons } from './sets/set_buttons';
import { finishEditing, saveOpenEditor } from './sets/set_editor';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** From 1 to 3, the place of a card in its carousel. */
    card_number: number;
    /** The exercise of the day on a card or an information page. */
    ex_ord: number | undefined;
    ex_id: number;
  }
}

/** The ground of all pictures, clear of the edges of a large one, which covers it once it is there. */
const awaited_picture = `url("data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 3 4'><rect x='.3' y='.3' width='2.4' height='3.4' rx='.25' fill='rgb(241,247,252)'/></svg>")`;

/** The picture behind a card. */
export function cardPicture({ ex_id }: ExerciseInfo): string {
  return `url("${largePicture(ex_id)}"), ${awaited_picture}`;
}

/**
 * A card: the name of an exercise over its picture, and the next open set. It is made without an exercise, since it shows
 * many, one after the other: `showOnCard` writes them on it. Whose it is, the card says when it is tapped.
 */
export function exerciseCard(card_number: number): Description {
  return {
    type: 'container.ExerciseItem',
    id: `exercise_tab${card_number}`,
    cls: 'exercise',
    layout: 'vertical',
    items: [pictureArea(card_number), holderOfSet(card_number)],
  };
}

function holderOfSet(card_number: number): Description {
  return {
    id: `prot_holder_ex_${card_number}`,
    cls: 'protocol_items',
    layout: 'vertical',
    items: [
      performanceButton(card_number),
      tickButtons(card_number),
      doneBar(card_number),
      { id: `next_up${card_number}`, cls: 'next_up' },
    ],
  };
}

/** How far the day is at an exercise, and what comes after it: "2/8 Next Up: Leg Press". */
export function placeInDay(ex_ord: number): Markup {
  const next = nextExercise(ex_ord);
  const [place, count] = [placeOf(ex_ord) + 1, exercisesStore()?.count()];
  const spoken = `${text('spoken_exercise')} ${place}${text('ex_main_set_counter_2')}${count}`;
  const coming =
    next && markup` ${richText('timer_next_up')} <span class="next_up_exercise">${next.ex_name}</span>`;
  return markup`<div><b role="img" aria-label="${spoken}">${place}/${count}</b>${coming}</div>`;
}

function pictureArea(card_number: number): Description {
  return {
    id: `exercise_tab_image${card_number}`,
    cls: 'exercise_tab_image',
    layout: 'vertical',
    items: [
      { id: `exercise_image${card_number}`, cls: 'exercise_image_full' },
      device_type !== 'Tablet' && informationIcon(card_number),
      {
        id: `ex_information${card_number}`,
        cls: 'ex_information',
        docked: 'bottom',
        layout: 'vertical',
        items: [
          {
            id: `name_ex${card_number}`,
            cls: 'ex_name',
            listeners: {
              initialize: ({ element }: Component) => {
                element.role = 'heading';
                element.ariaLevel = '1';
              },
            },
          },
        ],
      },
      {
        id: `completed_exercise_icon${card_number}`,
        cls: 'completed_exercise_icon',
        content: markup`<span class="disc ion-checkmark" aria-hidden="true"></span>`,
      },
    ],
    listeners: { tap: () => tapPicture(card_number) },
  };
}

/** It has no tap of its own: the whole picture leads to the exercise's information. */
function informationIcon(card_number: number): Description {
  const name = text('ex_info_header_instructions');
  return {
    type: 'button.ripple',
    id: `information_icon${card_number}`,
    cls: 'information_icon',
    content: markup`<span class="disc ion-information" id="information_icon_object${card_number}" role="img" aria-label="${name}"></span>`,
  };
}

function doneBar(card_number: number): Description {
  return {
    id: `add_ex_protocol_done${card_number}`,
    cls: 'done_bar',
    hidden: true,
    docked: 'bottom',
    layout: 'horizontal',
    pack: 'center',
    items: [
      {
        type: 'button.ripple',
        cls: 'primary_button',
        icon: 'ion-checkmark',
        text: doneWord(),
        handler: finishEditing,
      },
    ],
  };
}

/** Ends the editing of a set, else goes on to the exercise's information. */
function tapPicture(card_number: number): void {
  if (saveOpenEditor(card_number) || device_type === 'Tablet') return;
  the('training_carousel', Container).next();
}
