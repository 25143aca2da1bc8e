import { writeIcons } from '../drawing/icons';
import { writeExerciseLibrary } from './exercise_library';
import { writeNameTypes } from './name_types';
import { writePicturedExercises } from './pictured_exercises';

/** Writes the files that follow from others and aren't kept in the repository: before each check, build and test. */
export default function writeGenerated(): void {
  writeNameTypes();
  writeIcons();
  writeExerciseLibrary();
  writePicturedExercises();
}
