/*
 * Checks that the paragraphs built by instructions() fit their exercise and are complete in each
 * translated language. The first test looks for English phrases that must or must not occur in the
 * text of one exercise. The second compares seven languages with English, first by the keys of
 * their own texts and then piece by piece.
 */
import { expect, test } from 'vitest';
import { dataIn } from './data_in_language';
import { exerciseCalled, exercises } from './exercises';
import { instructions } from './instructions';

const told = (name: string, language = 'en') => instructions(exerciseCalled(name), language).join('\n');

test.each([
  ['One-Arm Dumbbell Row', ['together they are one set'], ['each hand']],
  ['Side Plank', ['for as long'], ['all repetitions']],
  ['Dumbbell Lunge', ['each hand', 'together count as one'], ['one side']],
  ['Barbell Bench Press', ['safety pins'], ['each hand']],
  ['Dumbbell Bench Press', ['stand by for heavy sets'], ['safety pins']],
  ['Barbell Shoulder Press', [], ['safety pins']],
  ['Barbell Lunge', ['upper back'], ['safety pins']],
  ['Cable Crossover', ['each hand'], []],
  ['Barbell Hip Thrust', ['edge of the bench', 'across your hips'], []],
  ['Decline Close Push-Up', ['feet are on a bench'], []],
  ['Close-Grip Barbell Bench Press', ['not closer'], []],
  ['T-Bar Row', [], ['not closer']],
  ['Partial Squat', ['half as deep'], ['thighs are level']],
  ['Band Row', ['or on a chair'], []],
  ['Ankle Circles', ['Hold on'], []],
])('the instructions of %s fit it', (name, there, missing) => {
  const text = told(name);
  // Both lists keep only the phrases that fail, so a failing test names them.
  expect([
    there.filter(words => !text.includes(words)),
    missing.filter(words => text.includes(words)),
  ]).toEqual([[], []]);
});

test('every language that has instructions has all of them', () => {
  const own = (language: string) => dataIn<Record<string, object>>('exercise_instructions', language)!;
  // The names of the texts are joined in file order, so a reordered text counts as a difference
  // too.
  const shape = (language: string) =>
    Object.entries(own(language)).map(([ex_id, texts]) => `${ex_id} ${Object.keys(texts)}`);
  for (const language of ['de', 'es', 'fr', 'it', 'pt', 'ru', 'zh']) {
    expect(shape(language), language).toEqual(shape('en'));
    const lines = (row: (typeof exercises)[number], of: string) =>
      instructions(row, of).flatMap(([, text]) => text.split('<br>'));
    // A row is odd if it has more or fewer pieces than in English, or if a piece is empty or equal
    // to an English one, thus left untranslated.
    const odd = exercises.filter(row => {
      const texts = lines(row, language);
      return (
        texts.length !== lines(row, 'en').length ||
        texts.some(text => !text || lines(row, 'en').includes(text))
      );
    });
    expect(odd, language).toEqual([]);
  }
});
