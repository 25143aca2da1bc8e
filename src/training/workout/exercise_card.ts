import './exercise_card.css';
import { QVApp } from '../../app';
import { type Markup, markup, trusted } from '../../platform/markup';
import { type Component, Container, create, type Description, Field, find } from '../../platform/screen';
import { readStored } from '../../platform/storage';
import { text } from '../../res';
import type { Exercise_Info } from '../plan';
import type { CardExercise } from './card_places';
import { activeCard, exerciseAt } from './day';
import { isRecorded, shownSet } from './protocol';

/** An exercise as its card needs it; the "dead" one stands on a card that has none. */
export type CardData = Omit<Exercise_Info, 'ex_id'> & { ex_id: number | 'dead' };

/** The card of that number, 1 to 3 from the top. */
export function cardNumbered(card_number: number): Container | undefined {
  return find(`exercise_tab${card_number}`, Container);
}

/** Whether the last set of an exercise is done, and so the exercise. */
export function isExerciseDone({
  protocol,
  tot_inst,
}: Pick<Exercise_Info, 'protocol' | 'tot_inst'>): boolean {
  return isRecorded(protocol[tot_inst]);
}

/** The background of a card: the exercise's picture, or its small one where no other ships. */
export function cardPicture({ img_url, ex_id }: Pick<CardData, 'img_url' | 'ex_id'>): string {
  const name = encodeURIComponent(img_url === 'NULL' ? ex_id : img_url);
  const folder = 'resources/images/exercises';
  return `url("${folder}/${name}.jpg"), url("${folder}/square/${name}.jpg")`;
}

/** What a card shows of an exercise: picture area, controls of the next open set, picture. */
export function createExerciseContents(
  exercise_data: CardData,
  training_location_exercise: CardExercise,
  card_number: number,
  instance: number = shownSet(exercise_data.protocol),
): Description[] {
  const { protocol, tot_inst, protocol_type, ex_name } = exercise_data;
  // The controls of an empty card are real ones, for the exercise that comes to stand there.
  const i = training_location_exercise === 'dead' ? 0 : training_location_exercise;
  return [
    pictureArea(ex_name, card_number),
    {
      id: `prot_holder_ex_${card_number}`,
      cls: 'protocol_items large_button single_button',
      layout: 'vertical',
      align: 'stretch',
      margin: `0 0 ${QVApp.shell.device_height * 0.06}px`,
      items: [
        ...QVApp.workout.create_protocol_form(
          protocol[instance] ?? {},
          i,
          instance,
          tot_inst,
          protocol_type,
          'partial_load',
          card_number,
        ),
        doneBar(card_number),
      ],
    },
    {
      id: `exercise_image${card_number}`,
      cls: 'exercise_image_full',
      listeners: {
        initialize: (image: Component) => {
          image.element.style.backgroundImage = cardPicture(exercise_data);
        },
      },
    },
  ];
}

function pictureArea(ex_name: string, card_number: number): Description {
  return {
    id: `exercise_tab_image${card_number}`,
    cls: 'exercise_tab_image',
    items: [
      QVApp.shell.device_type !== 'Tablet' && {
        type: QVApp.shell.button_xtype,
        id: `information_icon${card_number}`,
        cls: 'menu_button information_icon button_nostyle',
        content: informationIcon(card_number),
      },
      {
        id: `ex_information${card_number}`,
        cls: 'ex_information',
        docked: 'bottom',
        layout: 'vertical',
        items: [
          {
            layout: 'horizontal',
            flex: 1,
            items: [{ id: `name_ex${card_number}`, cls: 'ex_name', content: ex_name }],
          },
        ],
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

function informationIcon(card_number: number): Markup {
  const name = text('ex_info_header_instructions');
  return markup`<span class="ion-android-arrow-forward" aria-hidden="true"></span><span class="ion-information" id="information_icon_object${card_number}" role="img" aria-label="${name}"></span>`;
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
        type: QVApp.shell.button_xtype,
        cls: 'primary_button',
        text: trusted(text('buttons_done')),
        handler: () => tapDone(card_number),
      },
    ],
  };
}

/** Ends the entry of an added exercise's sets, or of the set being edited. */
function tapDone(card_number: number): void {
  const i: CardExercise = cardNumbered(card_number)?.own.training_location_exercise;
  const exercise = i !== 'dead' && exerciseAt(i);
  if (!exercise) return;
  if (find('add_ex_protocol_done')) {
    QVApp.workout.hideAddExProtocolInputs(i, exercise.get('protocol_type'), card_number);
  } else confirmInputs(readStored('activeprotocol') ?? '');
}

/** Ends the editing of a set, else goes on to the exercise's information. */
function tapPicture(card_number: number): void {
  const is_editing = find(`prot_holder_ex_${card_number}`)?.hasClass('show_protocol_inputs');
  if (is_editing) confirmInputs(`perf_inputs${card_number}`);
  else if (QVApp.shell.device_type !== 'Tablet') find('training_carousel', Container)?.next();
}

/** Does for every input of a form what the keypad's confirm key does. */
function confirmInputs(form_id: string): void {
  for (const input of find(form_id, Container)?.items ?? []) {
    if (input instanceof Field) input.fire('action');
  }
}

/** A card with these contents, or an empty one, not yet in its carousel. */
export function createExerciseSkeleton(
  exercise_data: CardData,
  card_number: number,
  exercise_contents: readonly Description[],
  training_location_exercise: CardExercise,
): Container {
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
  }) as Container;
}

/** Puts other contents into a card. */
export function setExerciseContents(
  exercise_contents: readonly Description[] | undefined,
  card_number: number,
): void {
  if (exercise_contents) cardNumbered(card_number)?.replaceItems(exercise_contents);
}

/** Adds a form for one set to the card in front; what the card shows of the set stays. */
export function create_protocol_content(
  exercise_data: Exercise_Info,
  training_location_exercise: number,
  training_location_set: number,
  type: 'protocol_inputs',
): void {
  const card_number: number | undefined = activeCard()?.own.card_number;
  const holder = find(`prot_holder_ex_${card_number}`, Container);
  if (!card_number || !holder) return;
  const { protocol, tot_inst, protocol_type } = exercise_data;
  holder.add(
    QVApp.workout.create_protocol_form(
      protocol[training_location_set] ?? {},
      training_location_exercise,
      training_location_set,
      tot_inst,
      protocol_type,
      type,
      card_number,
    ),
  );
  holder.show();
  find(`ex_information${card_number}`)?.show();
}
