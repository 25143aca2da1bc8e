import './exercise_choice.css';
import './library_filters.css';
import { lower_body, upper_body } from '../../../../protocol/default_answers';
import { back_rank } from '../../../common/screen/back_rank';
import { createStore, defineRecord, type RecordData, type Store } from '../../../platform/data';
import { type Markup, markup, richText } from '../../../platform/markup';
import {
  Button,
  type Component,
  create,
  type Description,
  find,
  type List,
  type RowTouch,
  the,
} from '../../../platform/screen';
import { SearchField } from '../../../platform/screen/fields/search_field';
import { SegmentedButton } from '../../../platform/screen/fields/segmented_button';
import { FloatingPanel } from '../../../platform/screen/floating_panel';
import { after } from '../../../platform/tasks';
import { type TextKey, text } from '../../../res';
import { searchByName } from './exercise_search';
import { type LibraryFilter, matchesFilter } from './library_rules';
import { libraryStore } from './library_store';

declare module '../../../platform/screen/description' {
  interface OwnSettings {
    /** What the panel of choices is for. */
    choices_of: FilterType;
  }
}

type FilterType = LibraryFilter['type'];

/** What can be chosen: a muscle group or a type of exercise. */
interface Choice {
  id: string;
  name: string;
  /** The part of the body; empty for a type of exercise. */
  group: keyof typeof muscles_of | '';
  img_url: string;
}

/** The filter in force, which searches keep to. */
let filter: LibraryFilter | undefined;

/** What the choices leave free of the height below their button, the tabs included, in px. */
const room_around_panel = 84;
/** So long a choice stays to be seen, in ms. */
const choice_seen = 250;

/** The buttons that narrow the library down. */
export function filterButtons(): Description {
  const all: Description = {
    type: 'button',
    id: 'filter_all_exercises',
    text: richText('filter_all_exercises'),
    pressed: true,
    handler: showAll,
  };
  return {
    id: 'search_filters',
    listeners: {
      destroy: () => {
        filter = undefined;
      },
    },
    items: [
      {
        type: SegmentedButton,
        id: 'search_filters_firstorder',
        item_defaults: { flex: undefined },
        listeners: { toggle: pressTab },
        items: [all, choiceButton('muscles', 'filter_muscle'), choiceButton('ex_type', 'filter_type')],
      },
    ],
  };
}

function choiceButton(type: FilterType, key: TextKey): Description {
  return {
    type: 'button',
    id: `filter_${type}`,
    text: withChevron(text(key)),
    handler: () => toggleChoices(type),
  };
}

function withChevron(name: string): Markup {
  return markup`${name}\u00a0<span class="ion-chevron-down" aria-hidden="true"></span>`;
}

function showAll(): void {
  closeChoices();
  emptySearch();
  filterBy(undefined);
}

/** No search follows: the list keeps what it shows. */
function emptySearch(): void {
  the('add_ex_search', SearchField).setValue('');
}

function filterBy(chosen: LibraryFilter | undefined): void {
  filter = chosen;
  pressTab();
  showMatches();
}

/** Shows what the filter lets through, and of that what was searched for. */
export function showMatches(words: readonly string[] = []): void {
  const chosen = filter;
  libraryStore()?.filter(library => {
    const exercises = chosen ? library.filter(each => matchesFilter(chosen, each.data())) : library;
    if (words.length === 0) return exercises;
    const ids = searchByName(
      words,
      exercises.map(each => each.data()),
    );
    const hits = [...ids].map(id => exercises.find(each => each.get('ex_id') === id)!);
    // The best ones come first in each group of the list.
    return ['recent', 'all'].flatMap(group => hits.filter(each => each.get('popular') === group));
  });
}

const panel_id = 'subnav_selection_panel';

/** Whether there is something to choose from in front of the library. */
export function areChoicesOpen(): boolean {
  return find(panel_id) !== undefined;
}

/** Closes what there is to choose from. */
export function closeChoices(): void {
  find(panel_id)?.hide();
}

function toggleChoices(type: FilterType): void {
  const was_open = find(panel_id)?.own.choices_of === type;
  closeChoices();
  emptySearch();
  if (!was_open) openChoices(type);
}

function openChoices(type: FilterType): void {
  const choices = type === 'muscles' ? muscleChoices() : typeChoices();
  const button = find(`filter_${type}`)!;
  const panel = create(FloatingPanel, {
    id: panel_id,
    back: { rank: back_rank.add_exercise, go: closeChoices },
    own: { choices_of: type },
    width: 256,
    // Its veil covers the music's button, too.
    z: 300,
    layout: 'fit',
    items: [
      {
        type: 'list',
        id: `${panel_id}_list`,
        spoken_name: text(type === 'muscles' ? 'filter_muscle' : 'filter_type'),
        store: choices,
        template: row => choiceRow(row.data()),
        groupText: row => groupTitle(row.data()),
        listeners: {
          initialize: markRemembered,
          rowtap: (_, { record }: RowTouch) => {
            choose({ type, id: record.get('id') }, record.get('name'));
            after(choice_seen, () => panel.hide());
          },
        },
      },
    ],
  });
  fitToScreen(panel, button);
  const turned = new AbortController();
  window.addEventListener('resize', () => fitToScreen(panel, button), { signal: turned.signal });
  panel.on('destroy', () => turned.abort());
  // Brings it in sight, and the keyboard to the choices.
  (panel.query('.q-selected') ?? panel.query('.q-item'))?.focus();
}

/** Opens a panel beside its button, or places it anew. */
function fitToScreen(panel: FloatingPanel, button: Component): void {
  const { style } = panel.element;
  style.maxHeight = `${innerHeight - button.bounds().bottom - room_around_panel}px`;
  panel.showBy(button);
  endWithinRow(panel.element);
}

/** A list that goes on cuts its last picture below the name, which tells that more follow. */
function endWithinRow(panel: HTMLElement): void {
  const cuts = [...panel.querySelectorAll<HTMLElement>('.q-item')].map(
    row => row.offsetTop + 0.75 * row.offsetHeight,
  );
  const seen = cuts.filter(cut => cut <= panel.offsetHeight);
  if (seen.length > 0 && seen.length < cuts.length) panel.style.maxHeight = `${seen.at(-1)}px`;
}

function groupTitle({ group }: Choice): string {
  return group && text(`basic_words_${group}`);
}

function choiceRow({ img_url, name }: Choice): Markup {
  return markup`<div class="in_row exercise_choice">${img_url && markup`<img src="${img_url}" alt="">`}<span><span class="capital_first">${name}</span></span></div>`;
}

function markRemembered(list: List): void {
  if (filter?.type !== find(panel_id)?.own.choices_of) return;
  const place = list.rowElements.findIndex((_, row) => list.recordAt(row)?.get('id') === filter?.id);
  if (place >= 0) list.select(place);
}

function choose(chosen: LibraryFilter, name: string): void {
  the(`filter_${chosen.type}`, Button).setText(withChevron(name));
  filterBy(chosen);
}

/** The pressed tab is that of the filter in force, whichever choices are open. */
function pressTab(): void {
  const type = filter?.type ?? 'all_exercises';
  the('search_filters_firstorder', SegmentedButton).press(find(`filter_${type}`));
}

const muscles_of = { upper: upper_body, lower: lower_body.toSorted(), core: ['core'] } as const;
const parts = Object.keys(muscles_of) as (keyof typeof muscles_of)[];

function muscleChoices(): Store<Choice> {
  return choiceStore(
    parts.flatMap(group =>
      muscles_of[group].map(id => ({
        id,
        name: text(`muscle_group_name_${id}`),
        group,
        img_url: `resources/images/register/muscles/${id}.png`,
      })),
    ),
  );
}

function typeChoices(): Store<Choice> {
  const types = ['strength', 'mobility', 'flexibility', 'cardio'] as const;
  return choiceStore(types.map(id => ({ id, name: text(`exercise_type_${id}`) })));
}

function choiceStore(records: readonly RecordData<Choice>[]): Store<Choice> {
  defineRecord<Choice>('library_choice', {
    fields: { id: 'text', name: 'text', group: 'text', img_url: 'text' },
  });
  return createStore<Choice>({
    record: 'library_choice',
    group: { by: 'group', order: parts },
    sorters: [{ by: 'name', alphabetical: true }],
    records,
  });
}
