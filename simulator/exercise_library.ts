import { exerciseName } from './exercise_names';
import { exercises, exerciseType } from './exercises';

/** The list as the app ships it, for adding exercises by hand: one a line, in the order in which it offers them. */
export function exerciseLibrary(language: string): string {
  const lines = exercises.map((row, place) =>
    JSON.stringify({
      ex_id: String(row.ex_id),
      ex_name: exerciseName(row.ex_id, language),
      ex_alias: '',
      ex_type: exerciseType(row.kind),
      prot_type: row.protocol_type,
      muscles: row.works,
      exercise_add_importance: String(place + 1),
    }),
  );
  return `[\n${lines.join(',\n')}\n]\n`;
}
