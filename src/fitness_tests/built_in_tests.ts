import { current_lang } from '../common/device';
import { findStore } from '../platform/data';
import type { Description } from '../platform/screen';
import { testPage } from './test_page';
import type { FitnessTest, FitnessTestDetail } from './test_records';

/** A level as its language tells it: its name, and paragraphs by what each is about. */
type LevelText = Readonly<Record<string, string> & { name: string }>;

/** The tests that everybody is offered after signing up: exercises from the easiest on, which are their levels. */
const tests = [
  {
    id: 148,
    family: 'strength | upper | horizontal pushing vs. pulling',
    first_row: 21,
    levels: [911, 883, 912, 148, 913, 914, 915, 916, 917, 918, 919, 156],
  },
  {
    id: 887,
    family: 'strength | lower | anterior vs. posterior chain',
    first_row: 101,
    levels: [932, 931, 887, 933, 18],
  },
];

/** What a file of `levels/` holds, named after its language. */
export interface TestTexts {
  /** By the test. */
  names: Readonly<Record<number, string>>;
  /** By the exercise that a level is. */
  levels: Readonly<Record<number, LevelText>>;
}

const texts = import.meta.glob<TestTexts>('./levels/*.ts', { eager: true });

/**
 * Puts the tests that the app brings along into the stores, in place of all others, and gives their pages: at once,
 * since a download may bring the others back. In a language without them the stores stay as they are.
 */
export function builtInTests(): Description[] {
  const words = texts[`./levels/${current_lang}.ts`];
  const store = findStore<FitnessTest>('fitness_tests_main');
  if (!words || !store) return [];
  findStore<FitnessTestDetail>('fitness_tests_details')?.replaceAll(levelRows(words));
  store.replaceAll(
    tests.map(({ id, family }) => ({
      id,
      family,
      name: words.names[id],
      analysis_type: 'tier',
      data_type: 'select',
      print_order_in_sub_family: 3,
    })),
  );
  return tests.map(({ id }) => testPage(store.find('id', id)!.data()));
}

function levelRows({ levels: level_texts }: TestTexts): object[] {
  return tests.flatMap(({ id, first_row, levels }) =>
    levels.map((ex_id, place) => {
      const { name, ...paragraphs } = level_texts[ex_id]!;
      return {
        i: first_row + place,
        id,
        type: 'tier',
        name,
        order: place + 1,
        value: place + 1,
        detail: ex_id,
        img_url: String(ex_id),
        desc_type: Object.keys(paragraphs),
        desc_content: Object.values(paragraphs),
      };
    }),
  );
}
