import { readdirSync } from 'node:fs';
import aliases from '../simulator/data/exercise_aliases.json';
import { dataIn } from '../simulator/data_in_language';
import { exerciseName } from '../simulator/exercise_names';
import { type ExerciseFacts, exercises, exerciseType, hasOneInEachHand } from '../simulator/exercises';
import { pathOf, writeChanged } from './written';

/** Writes the exercises that the app offers for adding, a file a language, from the simulator's list and its names. */
export function writeExerciseLibrary(): void {
  const names = readdirSync(pathOf('simulator/data/exercise_names'));
  for (const language of ['en', ...names.map(file => file.replace('.json', ''))]) {
    const file = `public/resources/textfiles/datastores/all_exercises/${language}.txt`;
    writeChanged(file, exerciseLibrary(language));
  }
}

/** One a line, in the order in which the app offers them. */
function exerciseLibrary(language: string): string {
  const lines = exercises.map((row, place) =>
    JSON.stringify({
      ex_id: String(row.ex_id),
      ex_name: exerciseName(row.ex_id, language),
      ex_alias: otherNames(row, language),
      ex_type: exerciseType(row.kind),
      prot_type: row.protocol_type,
      ...(row.two_sided && { two_sided: '1' }),
      ...(hasOneInEachHand(row) && { each_hand: '1' }),
      muscles: row.works,
      exercise_add_importance: String(place + 1),
    }),
  );
  return `[\n${lines.join(',\n')}\n]\n`;
}

/** What else people call it: by its English name, by everyday words, and by short forms of what its name says. */
function otherNames({ ex_id, ex_name }: ExerciseFacts, language: string): string {
  const everyday = dataIn<Record<number, string>>('exercise_words', language)?.[ex_id];
  const short_forms = Object.entries(aliases).flatMap(([part, forms]) =>
    new RegExp(part).test(ex_name) ? [forms] : [],
  );
  return [...(language === 'en' ? [] : [ex_name]), ...(everyday ? [everyday] : []), ...short_forms].join(
    ', ',
  );
}
