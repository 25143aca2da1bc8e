import { button_xtype } from '../../common/constants';
import { device_type } from '../../common/device';
import './exercise_card.css';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, Container, create, type Description, find } from '../../platform/screen';
import { text } from '../../res';
import type { Exercise_Info } from '../plan';
import type { CardExercise } from './card_places';
import { exerciseAt, exercisesStore } from './day';
import { isRecorded, shownSet } from './protocol';
import { create_protocol_form } from './protocol_form';
import { confirmProtocolInputs, hideAddExProtocolInputs } from './set_editor';

/** An exercise as a card needs it; the "dead" one stands on a card that has none. */
export type CardData = Omit<Exercise_Info, 'ex_id'> & { ex_id: number | 'dead' };

/** The card of that number, 1 to 3 from the top. */
export function cardNumbered(card_number: number): Container | undefined {
  return find(`exercise_tab${card_number}`, Container);
}

/** Whether the last set of an exercise is done, and with it the exercise. */
export function isExerciseDone({
  protocol,
  tot_inst,
}: Pick<Exercise_Info, 'protocol' | 'tot_inst'>): boolean {
  return isRecorded(protocol[tot_inst]);
}

/** The picture behind a card: the exercise's own, or the plain figure where none ships. */
export function cardPicture({ img_url, ex_id }: Pick<CardData, 'img_url' | 'ex_id'>): string {
  const name = encodeURIComponent(img_url === 'NULL' ? ex_id : img_url);
  const folder = 'resources/images/exercises';
  return `url("${folder}/${name}.jpg"), url("${folder}/x-noimage.jpg")`;
}

/** What a card shows of an exercise: its name over the picture, and the controls of the next open set. */
export function createExerciseContents(
  exercise_data: CardData,
  training_location_exercise: CardExercise,
  card_number: number,
  instance: number = shownSet(exercise_data.protocol),
): Description[] {
  const { protocol, tot_inst, protocol_type, ex_name } = exercise_data;
  // An empty card has real controls, for the exercise that may come to stand there.
  const i = training_location_exercise === 'dead' ? 0 : training_location_exercise;
  const set = protocol[instance] ?? {};
  return [
    pictureArea(ex_name, card_number),
    {
      id: `prot_holder_ex_${card_number}`,
      cls: 'protocol_items',
      layout: 'vertical',
      align: 'stretch',
      items: [
        ...create_protocol_form(set, i, instance, tot_inst, protocol_type, 'partial_load', card_number),
        doneBar(card_number),
        { id: `next_up${card_number}`, cls: 'next_up', content: placeInDay(i) },
      ],
    },
    {
      id: `exercise_image${card_number}`,
      cls: 'exercise_image_full',
      listeners: {
        initialize: (picture: Component) => {
          picture.element.style.backgroundImage = cardPicture(exercise_data);
        },
      },
    },
  ];
}

/** How far the day is at an exercise, and what comes after it: "2/8 Next Up: Leg Press". */
export function placeInDay(i: number): Markup {
  const next = exerciseAt(i + 1);
  const place = markup`<b>${i + 1}/${exercisesStore()?.count()}</b>`;
  return next ? markup`${place} ${richText('timer_next_up')} ${next.get('ex_name')}` : place;
}

function pictureArea(ex_name: string, card_number: number): Description {
  return {
    id: `exercise_tab_image${card_number}`,
    cls: 'exercise_tab_image',
    items: [
      device_type !== 'Tablet' && informationIcon(card_number),
      {
        id: `ex_information${card_number}`,
        cls: 'ex_information',
        docked: 'bottom',
        layout: 'vertical',
        items: [{ id: `name_ex${card_number}`, cls: 'ex_name', content: ex_name }],
      },
      {
        id: `completed_exercise_icon${card_number}`,
        cls: 'completed_exercise_icon',
        content: markup`<span class="ion-checkmark" aria-hidden="true"></span>`,
      },
    ],
    listeners: { tap: () => tapPicture(card_number) },
  };
}

/** It has no tap of its own: the whole picture leads to the exercise's information. */
function informationIcon(card_number: number): Description {
  const name = text('ex_info_header_instructions');
  return {
    type: button_xtype,
    id: `information_icon${card_number}`,
    cls: 'information_icon',
    content: markup`<span class="ion-information" id="information_icon_object${card_number}" role="img" aria-label="${name}"></span>`,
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
    own: { card_number },
    items: [
      {
        type: button_xtype,
        cls: 'primary_button',
        text: richText('buttons_done'),
        handler: () => tapDone(card_number),
      },
    ],
  };
}

/** Ends the entry of an added exercise's sets, or of the set being edited. */
function tapDone(card_number: number): void {
  const i: CardExercise = cardNumbered(card_number)?.own.training_location_exercise;
  const exercise = i !== 'dead' && exerciseAt(i);
  if (exercise && find('add_ex_protocol_done')) {
    hideAddExProtocolInputs(i, exercise.get('protocol_type'), card_number);
  } else confirmProtocolInputs(card_number);
}

/** Ends the editing of a set, else goes on to the exercise's information. */
function tapPicture(card_number: number): void {
  if (confirmProtocolInputs(card_number) || device_type === 'Tablet') return;
  find('training_carousel', Container)?.next();
}

/** A card with these contents, not yet in its carousel. */
export function createExerciseSkeleton(
  exercise_data: CardData,
  card_number: number,
  exercise_contents: readonly Description[],
  training_location_exercise: CardExercise,
): Component {
  const { ex_id, ex_ord, ex_phase_class, prescribed_mod } = exercise_data;
  return create({
    type: 'container.ExerciseItem',
    id: `exercise_tab${card_number}`,
    cls: `exercise ${isExerciseDone(exercise_data) ? 'completed_exercise' : ''}`,
    layout: 'vertical',
    align: 'stretch',
    hidden: training_location_exercise === 'dead',
    own: { card_number, training_location_exercise, ex_id, ex_ord, ex_phase: ex_phase_class, prescribed_mod },
    items: exercise_contents,
  });
}
