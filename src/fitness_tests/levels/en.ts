/*
 * Holds the English wording of two strength tests: what each is called, and for each of their
 * levels a name with instructions for doing it. Both tables are plain data under numeric ids, and
 * the same ids appear in the tables of the other languages, so a level added or taken out here
 * concerns those too. The import brings in a type alone; at run time this module depends on
 * nothing, so built_in_tests can load it without a circle.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * Names a test by an id that one of the levels has too: 148 is the pushup test here and the plain
 * pushup below, 887 the squat test and the full squat. The two texts are independent, so a new
 * title for the test leaves the level's name as it was, and the other way round.
 */
export const names: TestTexts['names'] = { 148: 'Pushups', 887: 'Bodyweight Squats' };

/**
 * The first twelve entries lead from the kneeling inclined pushup to the planche, the last five
 * from the assisted squat to the one-leg squat. Only the reader sees that order: integer keys are
 * enumerated in ascending order, so a loop gets 18, 148 and 156 first. Inside an entry the keys
 * are words and keep their written order, with any caution last. Some texts lean on others: 916
 * begins as 915 does, 918 and 919 begin in 917, so renaming those means changing these.
 * Repetitions are those of the weaker leg: 8 and 5 make 5.
 */
export const levels: TestTexts['levels'] = {
  911: {
    name: 'Kneeling Inclined Pushup',
    'set-up':
      'Kneel in front of a bench or sofa and put your hands on its edge, a little wider than your shoulders.',
    movement: 'Bend your arms until your chest touches the edge, then push yourself back up.',
    emphasis: 'Keep one straight line from your knees to your head.',
  },
  883: {
    name: 'Kneeling Pushup',
    'set-up': 'Kneel on something soft, with your hands on the floor a little wider than your shoulders.',
    movement: 'Lower your chest to just above the floor, then push yourself back up.',
    emphasis: 'Keep one straight line from your knees to your head.',
  },
  912: {
    name: 'Inclined Pushup',
    'set-up':
      'Put your hands on a bench or a table that can’t slide, and step back until your body is straight.',
    movement: 'Bend your arms until your chest touches the edge, then push yourself back up.',
    emphasis: 'Tighten your belly, so that your hips don’t sag.',
  },
  148: {
    name: 'Pushup',
    'set-up': 'Hands on the floor a little wider than your shoulders, legs straight, weight on your toes.',
    movement: 'Lower your chest to just above the floor, then push until your arms are straight.',
    emphasis: 'Your body moves as one piece, with your elbows at half a right angle to it.',
  },
  913: {
    name: 'Decline Pushup',
    'set-up': 'Take the pushup position with your feet on a bench or chair.',
    movement: 'Lower your chest to just above the floor, then push until your arms are straight.',
    caution: 'Make sure that the bench can’t slide, and don’t let your back arch.',
  },
  914: {
    name: 'Decline Hands-Together Pushup',
    'set-up': 'Feet on a bench, hands side by side on the floor beneath your chest.',
    movement: 'Lower your chest to your hands, with your elbows close to your body, then push yourself up.',
    caution: 'Stop when your wrists or elbows hurt.',
  },
  915: {
    name: 'Frog Stand',
    'set-up': 'Squat down, put your hands on the floor and your knees on your bent elbows.',
    movement: 'Lean forward until your feet leave the floor, and hold your balance.',
    strength_criteria: 'Hold it for 10 seconds.',
    caution: 'Put a cushion in front of you.',
  },
  916: {
    name: 'Advanced Frog Stand',
    'set-up': 'Begin as for the frog stand, with your knees against your upper arms.',
    movement: 'Lean forward, lift your feet and straighten your arms.',
    strength_criteria: 'Hold it for 10 seconds with straight arms.',
  },
  917: {
    name: 'Tuck Planche',
    'set-up': 'Squat down with straight arms, your hands on the floor beside your feet.',
    movement:
      'Lean forward and lift your feet, with your knees drawn to your chest but not resting on your arms.',
    strength_criteria: 'Hold it for 10 seconds.',
  },
  918: {
    name: 'Straddle Planche',
    'set-up': 'Begin in the tuck planche.',
    movement: 'Stretch your legs out behind you, wide apart, until your body is level with the floor.',
    strength_criteria: 'Hold it for 5 seconds with straight arms.',
  },
  919: {
    name: 'Half Planche',
    'set-up': 'Begin in the tuck planche.',
    movement: 'Open your hips until your back and thighs are level, with your knees bent.',
    strength_criteria: 'Hold it for 5 seconds with straight arms.',
  },
  156: {
    name: 'Planche',
    'set-up': 'Hands on the floor beside your hips, arms straight, shoulders well in front of your hands.',
    movement: 'Lift your whole body level with the floor, legs straight and together.',
    strength_criteria: 'Hold it for 5 seconds.',
  },
  932: {
    name: 'Assisted Bodyweight Squat',
    'set-up': 'Stand with your feet as wide as your shoulders, and hold on to a door frame or a bar.',
    movement: 'Sit down until your thighs are level, then stand up. Use your arms as little as you can.',
    emphasis: 'Your heels stay on the floor.',
  },
  931: {
    name: 'Partial Bodyweight Squat',
    'set-up': 'Stand with your feet as wide as your shoulders and your arms out in front.',
    movement: 'Sit back until you are half way down, then stand up.',
    emphasis: 'Your knees point the same way as your toes.',
  },
  887: {
    name: 'Full Bodyweight Squat',
    'set-up': 'Stand with your feet as wide as your shoulders and your arms out in front.',
    movement: 'Sit down until your hips are lower than your knees, then stand up.',
    emphasis: 'Keep your chest up and your heels on the floor.',
  },
  933: {
    name: 'Assisted One-Leg Squat',
    'set-up': 'Stand on one leg, the other one out in front, and hold on to a door frame or a bar.',
    movement: 'Sit down as far as you can on the one leg, then stand up. Use your arm as little as you can.',
    repetitions: 'Count those of your weaker leg.',
  },
  18: {
    name: 'Full One-Leg Squat',
    'set-up': 'Stand on one leg, the other leg and your arms out in front.',
    movement: 'Sit all the way down on the one leg, then stand up without touching the floor.',
    repetitions: 'Count those of your weaker leg.',
    caution: 'Stay near something that you can hold on to.',
  },
};
