import type { Goal } from '../../protocol';
import { type ExerciseFacts, exerciseCalled } from '../exercises';

/**
 * A workout is a row of places, each for one kind of exercise. What fills a place: the hardest comes first, and a user who
 * lacks the equipment or the strength for it gets the next. Of those between commas the first two take turns, until one
 * can't get harder and the next takes its place. The places are in the order of a day.
 */
const filled_by = {
  power: 'Kettlebell Swing, Box Jump, Freehand Jump Squat, Burpee | Ankle Hops',
  squat:
    'Barbell Squat, Front Squat | Leg Press, Smith Machine Squat | Goblet Squat | Dumbbell Squat | Band Squat | One-Leg Squat | Assisted One-Leg Squat | Bodyweight Walking Lunge | Bodyweight Squat | Partial Squat',
  hinge:
    'Deadlift, Sumo Deadlift | Rack Pull | Romanian Deadlift | Dumbbell Romanian Deadlift, Stiff-Legged Dumbbell Deadlift | Kettlebell Deadlift | Kettlebell Swing | Pull Through | Band Good Morning | Single Leg Glute Bridge | Glute Bridge',
  push: 'Barbell Bench Press, Incline Barbell Bench Press | Machine Chest Press | Dumbbell Bench Press, Incline Dumbbell Bench Press | Floor Press | Decline Close Push-Up | Close Push-Up | Decline Push-Up | Hand-Release Push-Up | Push-Up | Incline Push-Up on a Bar, Incline Push-Up | Kneeling Push-Up | Kneeling Incline Push-Up | Wall Push-Up',
  row: 'Bent-Over Barbell Row, T-Bar Row | Seated Cable Row, Machine Row | One-Arm Dumbbell Row | Chest-Supported Dumbbell Row | One-Arm Kettlebell Row | Band Row | Inverted Row | Bodyweight Row',
  press:
    'Barbell Shoulder Press | Machine Shoulder Press | Seated Dumbbell Shoulder Press, Arnold Press | Dumbbell Shoulder Press | One-Arm Kettlebell Press | Band Shoulder Press',
  pull: 'Weighted Pull-Up | Pull-Up | Wide-Grip Lat Pulldown, Underhand Lat Pulldown | Band Lat Pulldown | Assisted Pull-Up | One-Arm Dumbbell Row | Chest-Supported Dumbbell Row | One-Arm Kettlebell Row | Band Row | Straight-Arm Pulldown',
  single_leg: 'Bulgarian Split Squat | Dumbbell Lunge | Reverse Lunge, Bodyweight Walking Lunge | Step-Up',
  knee_extension: 'Leg Extension',
  bridge:
    'Barbell Hip Thrust | Hip Thrust, Glute Bridge, Single Leg Glute Bridge, Frog Pump | Glute Kickback',
  adductors: 'Machine Hip Adduction | Side Lunge',
  abductors: 'Machine Hip Abduction | Side-Lying Leg Raise, Clamshell, Curtsy Lunge',
  leg_curl: 'Seated Leg Curl, Lying Leg Curl | Stability Ball Leg Curl',
  calves:
    'Standing Machine Calf Raise | Standing Dumbbell Calf Raise | One-Leg Calf Raise | Bodyweight Calf Raise',
  shins: 'Band Toe Raise | Toe Raise',
  rear_shoulders:
    'Face Pull | Bent-Over Dumbbell Reverse Fly | Machine Reverse Fly | Band Pull-Apart | Prone Arm Raises, Prone T Raises',
  side_shoulders: 'Dumbbell Lateral Raise | Band Lateral Raise',
  rotator_cuff: 'Cable External Rotation | Side-Lying External Rotation | Band External Rotation',
  biceps: 'Barbell Curl | Dumbbell Bicep Curl, Cable Curl | One-Arm Kettlebell Curl | Band Biceps Curl',
  triceps: 'Triceps Pushdown, Standing Dumbbell Triceps Extension | Band Triceps Extension | Bench Dip',
  shrug: 'Dumbbell Shrug, Barbell Shrug',
  forearms: 'Dumbbell Wrist Curl | Barbell Wrist Curl | Dead Hang',
  back: 'Back Extension | Superman, Bird Dog',
  core: 'Hollow Hold, Plank Shoulder Tap | Forearm Plank, Dead Bug, Mountain Climber | Crunch | Plank',
  core_side:
    'Side Plank, Bicycle Crunch, Russian Twist, Standing Cable Wood Chop | Cross-Body Crunch | Dumbbell Side Bend | Crunch',
  core_low: 'Reverse Crunch, Lying Leg Raise, Flutter Kick, Hanging Knee Raise | Crunch | Dead Bug',
  legs: 'Front Leg Raises, Side Leg Swings, Walking Knee Hugs | Knee Circles | Ankle Circles',
  arms: 'Arm Circles, Arm Swings, Wall Slides | Shoulder Circles | Elbow Circles | Wrist Circles',
  trunk: 'Trunk Rotations, Cat-Camel',
  balance: 'Heel and Toe Walk',
};

export type Place = keyof typeof filled_by;
export type Dose = Record<'sets' | 'reps' | 'rest', number>;
const list = (text: string) => text.split(' ') as Place[];
export const named = (names: string): ExerciseFacts[] => names.split(', ').map(exerciseCalled);
export const places = Object.fromEntries(
  Object.entries(filled_by).map(([place, steps]) => [place, steps.split(' | ').map(named)]),
) as Record<Place, ExerciseFacts[][]>;
/** All exercises that the coach plans for strength, in the order of a day. */
export const in_order = [...new Set(Object.values(places).flat(2))];

/** Where the weight counts, with the dose of the goal, if more than one joint lifts it. All else is done ten times or more. */
export const big: Place[] = ['squat', 'hinge', 'push', 'pull', 'press', 'row'];
/** Where the arms lift the body if there is no weight. */
export const by_arms: Place[] = ['push', 'pull', 'row'];
/** What makes a day for the legs, also without a squat. */
export const for_legs = list('hinge single_leg bridge leg_curl knee_extension abductors adductors');
/** What is left out for a user who finds all of it too hard. */
export const only_if_right: Place[] = ['power', 'single_leg'];
/** The sessions that take turns, the most important places first: a short day has the beginning, a long one all. */
export const sessions = {
  whole_body: [
    list('power squat row core push bridge side_shoulders back biceps triceps'),
    list('power hinge push core_side pull rear_shoulders abductors single_leg press biceps triceps shins'),
    list('press pull core_low squat rear_shoulders leg_curl bridge calves biceps triceps push'),
  ],
  on_days_in_a_row: [
    list('power squat core single_leg bridge leg_curl calves abductors core_side'),
    list('push row press rear_shoulders pull biceps triceps side_shoulders forearms push shins'),
    list('power hinge core_side single_leg leg_curl calves adductors core_low back core'),
    list('pull push triceps biceps row rear_shoulders press side_shoulders rotator_cuff shrug push shins'),
  ],
  /** On days in a row, for who spares the shoulders or elbows. */
  without_presses: [
    list('power squat single_leg bridge leg_curl calves abductors'),
    list('pull core rear_shoulders biceps triceps side_shoulders back core_side shins forearms'),
    list('power hinge single_leg bridge leg_curl calves adductors'),
    list('pull core_side rear_shoulders triceps biceps rotator_cuff core_low back forearms shins'),
  ],
  /** On days in a row, for who has nothing for thighs and glutes: first what pulls, then what presses. */
  without_legs: [
    list('row core biceps pull shrug core_side core_low rotator_cuff'),
    list('push press triceps side_shoulders calves shins'),
  ],
  /** Pulls and pushes take turns, since these days may follow each other. */
  beside_runs: [
    list('single_leg core row calves core_side rear_shoulders'),
    list('hinge push core_low shins back rotator_cuff'),
    list('squat core_side pull row calves back core_low'),
    list('core bridge push press core_low shins'),
  ],
};

/** What is trained instead where nothing is possible for a place. */
export const instead: Partial<Record<Place, Place>> = {
  single_leg: 'squat',
  squat: 'bridge',
  abductors: 'knee_extension',
  bridge: 'calves',
  hinge: 'leg_curl',
  push: 'press',
  row: 'rear_shoulders',
  pull: 'row',
};

export interface Programme {
  /** How much of a big lift is done. */
  dose: Dose;
  /** How much of the main part is cardio, and which kinds in turn. */
  cardio: number;
  kinds: string[];
  /** How much more cardio than usual one day a week has; the others have less for it. */
  long_day?: number;
  /**
   * For a race cardio comes first, also on days in a row, with a day of its own and lifts that go well with it. Power comes
   * first, too, while the user is fresh; stretches take most of the time, once the lifts have warmed.
   */
  focus?: 'race' | 'power' | 'stretches';
}

const heavy: Dose = { sets: 4, reps: 5, rest: 120 };
const muscle: Dose = { sets: 4, reps: 10, rest: 75 };
const quick: Dose = { sets: 3, reps: 8, rest: 75 };
const lasting: Dose = { sets: 3, reps: 12, rest: 60 };
const any_kinds = ['run', 'cycle', 'elliptical', 'rower'];
const strength: Programme = { dose: heavy, cardio: 0, kinds: any_kinds };
const fitness: Programme = { dose: lasting, cardio: 0.4, kinds: any_kinds, long_day: 1.7 };
const sport: Programme = { dose: quick, cardio: 0.2, kinds: ['run'], focus: 'power' };
const endurance: Programme = { dose: lasting, cardio: 0.6, kinds: ['run'], focus: 'race' };

export const programmes: Record<Goal, Programme> = {
  lifting: strength,
  bulk: { ...strength, dose: muscle },
  meso: { ...fitness, cardio: 0.14 },
  lean: fitness,
  healthy: fitness,
  cognitive_health: { ...fitness, cardio: 0.5 },
  sex_olympian: fitness,
  cross_train: { ...fitness, dose: muscle, cardio: 0.33, focus: 'power' },
  combat_fitness_test_tier_1: { ...fitness, dose: quick, cardio: 0.33, kinds: ['run'] },
  football: sport,
  soccer: { ...sport, cardio: 0.4 },
  basketball: sport,
  baseball: sport,
  martial_arts: { ...sport, cardio: 0.33, kinds: ['run', 'box', 'jump_rope'] },
  running: endurance,
  triathlon: { ...endurance, kinds: ['run', 'cycle', 'swim'] },
  flexibility: { ...strength, dose: lasting, focus: 'stretches' },
};
