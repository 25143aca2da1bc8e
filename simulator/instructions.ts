/*
 * Puts together the text that explains one exercise, as two paragraphs of sentences joined by
 * <br>. The movement gives the base texts, the exercise's own texts replace them where there are
 * some, and then come the shared notes whose condition in is_for or warns fits the row. The
 * language is settled first for the whole result: without a file of movements for it, the texts,
 * notes and headings are taken in English.
 */
import { serverWord } from './catalogue';
import notes from './data/exercise_notes.json';
import movements from './data/movements.json';
import germanMovements from './data/movements_de.json';
import spanishMovements from './data/movements_es.json';
import frenchMovements from './data/movements_fr.json';
import italianMovements from './data/movements_it.json';
import portugueseMovements from './data/movements_pt.json';
import russianMovements from './data/movements_ru.json';
import chineseMovements from './data/movements_zh.json';
import { dataIn } from './data_in_language';
import { type ExerciseFacts, exerciseCalled, hasOneInEachHand } from './exercises';

interface Texts {
  movement: string;
  caution: string;
}

/**
 * The types of is_for and warns together demand a condition for each key of the notes file, so a
 * new note without one doesn't compile.
 */
type Note = keyof typeof notes;
/** The sentences that belong to the caution. */
type Warning = 'under_bar' | 'heavy_dumbbells';

const translated_movements: Record<string, typeof spanishMovements> = {
  de: germanMovements,
  es: spanishMovements,
  fr: frenchMovements,
  it: italianMovements,
  pt: portugueseMovements,
  ru: russianMovements,
  zh: chineseMovements,
};

/** Left and right take turns within a set. */
const in_turn = named(
  'Dumbbell Lunge, Barbell Lunge, Bodyweight Walking Lunge, Renegade Row, Cross-Body Hammer Curl, Plank Shoulder Tap, Bicycle Crunch, Dead Bug, Mountain Climber, Flutter Kick, Russian Twist, Barbell Twist, Landmine Twist, Butt Kicks, High Knees, Windmills, Walking High Kicks, Walking Knee Hugs, Walking Quad Pulls, Lying Knee Drops, Hip Switches, Deep Squat Hold with Rotation',
);
const on_one_leg = named(
  'Ankle Circles, Standing Hip Circles, Standing Quad Stretch, One-Leg Calf Raise, Single-Leg Dumbbell Deadlift',
);

/** Which exercises a sentence is for, in the order in which they are read. */
const is_for: Record<Exclude<Note, Warning>, (row: ExerciseFacts) => boolean> = {
  at_sides: ({ variant }) => variant === 'dumbbells at sides',
  at_chest: ({ variant }) => variant === 'kettlebell at chest',
  // Takes variants that begin with "bar" or "barbell". "barbell on front of shoulders" doesn't
  // match, since "on" must stand right before "back" or "shoulders"; in_front has that one.
  on_back: ({ variant }) => /^bar.* on (back|shoulders)/.test(variant),
  in_front: ({ variant }) => variant === 'barbell on front of shoulders',
  back_on_bench: ({ variant }) => variant.startsWith('shoulders on bench'),
  bar_on_hips: ({ variant }) => variant.endsWith('barbell on hips'),
  feet_on_bench: ({ variant }) => variant.startsWith('feet on bench'),
  hands_wide: ({ variant }) => variant === 'hands wide',
  close_grip: ({ variant }) => /^barbell, .*close grip$/.test(variant),
  hands_behind_head: ({ variant }) => variant === 'hands behind head',
  hand_on_bench: ({ variant }) => variant.endsWith('one arm, hand on bench'),
  holding_on: ({ variant }) => /^hands? on bar$/.test(variant),
  // includes compares by identity: a copy of a listed row would get no such sentence. The same
  // holds for in_turn below.
  on_one_leg: row => on_one_leg.includes(row),
  band_under_feet: ({ variant }) => variant.includes('band under feet'),
  band_beside: ({ variant }) => variant === 'band, elbow at side',
  bent_over: ({ variant }) => variant.includes('bent over'),
  palms_in: ({ variant }) => variant.includes('palms in'),
  // "underhand" may stand anywhere, but "palms up" counts only right after a barbell or cable at
  // the beginning.
  underhand: ({ variant }) => /underhand|^(barbell|cable), palms up/.test(variant),
  palms_down: ({ variant }) => variant.includes('palms down'),
  // Of a one-sided exercise's two notes exactly one fits: a hold is told by time and not by
  // repetitions.
  one_side: row => row.two_sided === 1 && !isHeld(row),
  one_side_held: row => row.two_sided === 1 && isHeld(row),
  in_turn: row => in_turn.includes(row),
  step_by_step: ({ movement }) => movement === 'carry' || movement === 'crawl',
  each_hand: hasOneInEachHand,
};

const warns: Record<Warning, (row: ExerciseFacts) => boolean> = {
  under_bar: isUnderBar,
  heavy_dumbbells: ({ movement, variant }) => movement === 'bench_press' && variant.startsWith('dumbbells'),
};

function isHeld({ protocol_type }: ExerciseFacts): boolean {
  return protocol_type === 'isometric_hold';
}

/**
 * Whether a bar can come down on a user who doesn't get it up again, at a place that has safety pins. What is pressed
 * standing falls in front of them, and a lunge steps out of the rack.
 */
function isUnderBar({ equipment, movement, variant }: ExerciseFacts): boolean {
  // The number that stands for the rack in a row's list of equipment.
  const power_rack = 20;
  const is_in_rack =
    equipment.includes(power_rack) && !['deadlift', 'shoulder_press', 'lunge'].includes(movement);
  return is_in_rack || variant.startsWith('bar on rails');
}

/**
 * Called while the module loads, above its own place, which works because function declarations
 * are hoisted. Names are split at a comma and a blank, so no name may contain these.
 */
function named(names: string): ExerciseFacts[] {
  return names.split(', ').map(exerciseCalled);
}

/**
 * Instructions, by kind of paragraph, in English where nobody has translated them: those of the movement, but for what an
 * exercise does otherwise, and what follows from its variant.
 */
export function instructions(row: ExerciseFacts, language = 'en'): [string, string][] {
  // Undefined for English as well as for an unknown language; both then use the English texts and
  // leave the headings as they are.
  const translated = translated_movements[language];
  const told_in = translated ? language : 'en';
  // Few or no own texts are fine: spreading undefined adds nothing, and a text that is absent
  // leaves the movement's one in place.
  const own = dataIn<Record<number, Partial<Texts>>>('exercise_instructions', told_in)?.[row.ex_id];
  const { movement, caution }: Texts = { ...(translated ?? movements)[row.movement], ...own };
  const sentence = (note: Note) => (notes[note] as Record<string, string>)[told_in]!;
  const sentences = <Name extends Note>(fits: Record<Name, (row: ExerciseFacts) => boolean>) =>
    (Object.keys(fits) as Name[]).filter(note => fits[note](row)).map(sentence);
  const kind = (word: string) => (translated ? serverWord(word, language) : word);
  return [
    [kind('movement'), [movement, ...sentences(is_for)].join('<br>')],
    [kind('caution'), [caution, ...sentences(warns)].join('<br>')],
  ];
}
