import './spectrum_row.css';
import { type Content, type Markup, markup } from '../../platform/markup';
import { type Component, type ContainerSettings, type Description, find, the } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { text } from '../../res';
import { markChosen, setChosen } from './chosen_option';

interface SpectrumRow {
  /** Its id, with which those of its parts begin. */
  type: string;
  /** What it asks, for users who can't see that above it. */
  question: string;
  /** A class for each option; "empty" stands for none, and takes no room. */
  icons: readonly string[];
  values: readonly (string | number)[];
  /** For both ends, or for each option. */
  texts: readonly Content[];
  /** Gets the value of the option that was tapped. */
  choose: (value: string) => void;
  header?: Content;
  /** Style classes of the options' buttons, beside those that all round ones have. */
  button_cls?: string;
  /** The value that is chosen from the start. */
  chosen?: string;
  /** The header shows and hides the details of the texts. */
  expandable?: boolean;
}

// A screen reader says the text that stands under the icon, or else the place in the row.
function circle(icon: string, place: string, text_id: string): Markup {
  return markup`<div><div class="circle_box"><div class="circle_content"><div><div class="icon-font-div ${icon}" role="img" aria-label="${place}" aria-labelledby="${text_id}"></div></div></div></div></div>`;
}

function optionButton(
  { type, choose, chosen, ...row }: SpectrumRow,
  position: number,
  text_id: string,
): Description {
  const value = String(row.values[position]);
  const countUntil = (end?: number) => row.icons.slice(0, end).filter(isOption).length;
  const place = `${countUntil(position + 1)}${text('ex_main_set_counter_2')}${countUntil()}`;
  return {
    type: 'button.circle',
    id: `${type}${value}`,
    cls: row.button_cls,
    content: circle(row.icons[position]!, place, text_id),
    listeners: { initialize: (button: Component) => setChosen(button.element, value === chosen) },
    handler: (button: Component) => {
      markOption(type, button);
      choose(value);
    },
  };
}

function label(id: string, name: Content, side: string): Description {
  return {
    id,
    cls: `option_name_container option_name_${side}`,
    flex: 1,
    content: markup`<div class="sub_text option_name capital_first">${name}</div>`,
    listeners: {
      // It is heard with its option.
      initialize: ({ element }: Component) => {
        element.ariaHidden = 'true';
      },
    },
  };
}

function header(type: string, text: Content, expandable: boolean): Description {
  const id = `experience_question_${type}`;
  const content = markup`<div class="question_container">${text}</div>`;
  if (!expandable) return { id, content };
  const button: Description = {
    type: 'button.ripple',
    id,
    cls: 'button_nostyle plaintext_button',
    content,
    handler: () => the(type).toggleClass('multiple_choice_buttons_expanded'),
  };
  // Where the question is, a screen reader begins.
  return { role: 'heading', items: [button] };
}

const isOption = (icon: string): boolean => icon !== 'empty';

/** A row of round options, of which one is chosen. */
export function spectrumRow(row: SpectrumRow): ContainerSettings {
  const { type, icons, texts, expandable = false } = row;
  const ends = [icons.findIndex(isOption), icons.findLastIndex(isOption)];
  const has_ends = texts.length < 3;
  const buttons = icons.map((icon, position): Description => {
    if (!isOption(icon)) {
      return { id: `spectrum_empty_${type}_${position}`, hidden: true };
    }
    return optionButton(row, position, `${type}_text_${has_ends ? ends.indexOf(position) : position}`);
  });
  const sides = has_ends ? ['left', 'right'] : texts.map(() => 'centered');
  return {
    id: type,
    cls: 'nested_question_answer',
    role: 'group',
    spoken_name: row.question,
    layout: 'vertical',
    pack: 'center',
    align: 'center',
    items: [
      row.header === undefined ? null : header(type, row.header, expandable),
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
            item_defaults: { flex: 1 },
            items: buttons,
          },
          {
            id: `${type}_button_list`,
            cls: 'option_names',
            layout: 'horizontal',
            align: 'start',
            // An option's width, in that of an end's name: half the row.
            style: `--option: ${200 / icons.filter(isOption).length}%`,
            items: texts.map((text, place) => label(`${type}_text_${place}`, text, sides[place]!)),
          },
        ],
      },
    ],
  };
}

/** The rows that keep the height of their larger option. */
const with_room = new Set<string>();

/** Marks an option of a row as the chosen one. */
function markOption(type: string, option: Component): void {
  markChosen(option);
  // The chosen option is larger; the row keeps that room, so that nothing jumps when the choice moves.
  after(700, () => {
    const row = find(`${type}_container`);
    const height = row?.query('[aria-pressed=true]')?.offsetHeight;
    if (!row || !height) return;
    row.setSizes({ min_height: height });
    with_room.add(type);
    window.addEventListener('resize', takeRoom, { once: true });
  });
}

/** A phone that lies on its side has less room. */
function takeRoom(): void {
  for (const type of with_room) find(`${type}_container`)?.setSizes({ min_height: 0 });
  with_room.clear();
}
