import type { Modality, RestKind } from '../../../protocol';
import { measuredMinutes } from '../../../protocol/sets';
import { type Markup, markup, richText } from '../../platform/markup';
import type { TextKey } from '../../res';
import type { ExerciseInfo } from '../session/exercises';
import { setNumbers } from '../session/sets';

/** What a voice will say towards the end of a timer. */
export type Cue =
  | ''
  | 'rest_end_of_set'
  | 'rest_end_of_exercise'
  | 'workout_completed_countdown'
  | 'complete_skipped_exercises'
  | 'performance_first_side_end'
  | 'performance_change_side_end'
  | 'performance_second_side_end'
  | 'performance_timer_end'
  | 'interval_hard_end'
  | 'interval_easy_end'
  | 'interval_performance_end';

/** The preference that holds the user's rest time for exercises of a modality. */
const rest_time_modality_groups: Readonly<Partial<Record<Modality, RestKind>>> = {
  mobility: 'mobility_warmups',
  strength_endurance: 'strength_endurance',
  super_local_endurance: 'strength_endurance',
  controlled_range: 'hypertrophy',
  max_strength: 'strength',
  strength: 'strength',
  plyometric_light: 'dynamic_plyometric',
  ballistic_light: 'dynamic_plyometric',
  plyometric_moderate: 'dynamic_plyometric',
  ballistic_moderate: 'dynamic_plyometric',
  plyometric_hard: 'dynamic_plyometric',
  dynamic: 'dynamic_plyometric',
  ballistic_hard: 'dynamic_plyometric',
  passive_stretch: 'flexibility_cooldowns',
  maximum_effort_anaerobic: 'cardio_sprints',
  below_maximum_effort_anaerobic: 'cardio_sprints',
};

const hiit_rest = 10;
const planned_rest = 45;
const change_of_sides = 5;

/** The rest in seconds that the user has chosen for such an exercise; undefined when they haven't. */
export function userRestTime(
  exercise: Pick<ExerciseInfo, 'prescribed_mod' | 'ex_phase_class'>,
  is_hiit_day: boolean,
  preference: (type: RestKind) => string | undefined,
): number | undefined {
  if (is_hiit_day && exercise.ex_phase_class === 'main_workout')
    return Number(preference('hiit') || hiit_rest);
  const group = rest_time_modality_groups[exercise.prescribed_mod];
  const chosen = group && preference(group);
  return chosen ? Number(chosen) : undefined;
}

/** The length of a rest in seconds; 0 when the user wants none. */
export function restTime(rest: number, user_rest: number | undefined): number {
  return user_rest ?? (rest || planned_rest);
}

/** One phase of a timed set. */
interface PerformancePhase {
  /** In seconds; 0 for a change of sides that the user wants to skip. */
  seconds: number;
  title: Markup | string;
  /** "follow_up" stands for what comes after the whole set. */
  cue: Cue | 'follow_up';
  /** The measurement of the set that it counts; none in a change of sides. */
  measurement?: string;
  /** Time to breathe, between two sides or two hard parts. */
  is_easy?: boolean;
  is_skipped?: boolean;
}

/** What a performance timer counts down in a phase of its set, or in a set without phases. */
export function performancePhase(
  exercise: Pick<ExerciseInfo, 'ex_name' | 'two_sided' | 'protocol_type' | 'protocol' | 'tot_inst'>,
  instance: number,
  measurement: string,
  phase: number | undefined,
  is_in_minutes: boolean,
  rests: { user_rest: number | undefined; are_on: boolean },
): PerformancePhase {
  const set = exercise.protocol[instance]!;
  const secondsOf = (value: unknown) => (Number(value) || 0) * (is_in_minutes ? 60 : 1);
  const timed = secondsOf(set[measurement]);
  const rest_follows = rests.are_on && rests.user_rest !== 0;
  const atEnd = (cue: Cue) => (rest_follows ? cue : 'follow_up');

  if (exercise.two_sided === 1) {
    if (phase === 1) {
      const title = richText('timer_first_side');
      return { title, measurement, seconds: timed, cue: 'performance_first_side_end' };
    }
    if (phase === 2) {
      const seconds = rests.user_rest ?? change_of_sides;
      const title = richText('timer_prepare_second_side');
      return { title, seconds, cue: 'performance_change_side_end', is_easy: true, is_skipped: seconds === 0 };
    }
    return {
      title: richText('timer_second_side'),
      measurement,
      seconds: timed,
      cue: atEnd('performance_second_side_end'),
    };
  }
  if (exercise.protocol_type !== 'cardio_intervals') {
    const title = shortName(exercise.ex_name);
    return { title, measurement, seconds: timed, cue: atEnd('performance_timer_end') };
  }
  const { tot_inst } = exercise;
  if (phase === 2) {
    const title = intervalTitle(instance, tot_inst, 'basic_words_difficult_intense');
    return { title, measurement, seconds: timed, cue: 'interval_hard_end' };
  }
  const title = intervalTitle(instance, tot_inst, 'basic_words_easy');
  const cue = instance === tot_inst ? atEnd('interval_performance_end') : 'interval_easy_end';
  return { title, measurement: 'active_rest', seconds: secondsOf(set.active_rest), cue, is_easy: true };
}

/** In seconds: so long ago nobody was still training whose phone sees the end of their intervals now. */
const longest_unseen = 60 * 60;

/** Whether all intervals behind this one would have been over long ago. */
export function areIntervalsOver(
  { protocol, protocol_type }: Pick<ExerciseInfo, 'protocol' | 'protocol_type'>,
  instance: number,
  seconds_since: number,
): boolean {
  const behind = setNumbers(protocol).filter(number => number > instance);
  const minutes = behind.reduce((sum, number) => sum + measuredMinutes(protocol_type, protocol[number]!), 0);
  return seconds_since - minutes * 60 > longest_unseen;
}

/** In seconds. A user who skips the timer of a set so early has done it already, and needed none. */
export function isDoneAlready(elapsed: number, total: number): boolean {
  return elapsed <= Math.min(total / 10, 30);
}

/** In seconds. A user who skips an interval so soon that began by itself has stopped, and doesn't do it. */
export function isNotBegun(elapsed: number, total: number): boolean {
  return elapsed <= Math.max(total / 10, 5);
}

function intervalTitle(instance: number, tot_inst: number, key: TextKey): Markup {
  return markup`(${instance} / ${tot_inst}) <span class="interval_effort capital_first">${richText(key)}</span>`;
}

function shortName(name: string): string {
  return name.length > 18 ? `${name.slice(0, 18)}...` : name;
}

/** The time left as the dial shows it: seconds alone in a timer of up to a minute. */
export function timeShown(left: number, total: number): { time: string; unit: TextKey; is_plain: boolean } {
  const is_plain = total <= 60;
  const seconds = String(left % 60).padStart(2, '0');
  return {
    time: is_plain ? String(left) : `${Math.floor(left / 60)}:${seconds}`,
    unit: is_plain || left < 60 ? 'measurements_full_seconds' : 'measurements_full_minutes',
    is_plain,
  };
}
