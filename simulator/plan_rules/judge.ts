import { cardio_rules } from './cardio';
import { day_rules } from './day';
import { dose_rules } from './dose';
import { goal_rules } from './goals';
import { nameOf, people, type Who } from './people';
import { type Plan, planOf } from './plans';
import { progress_rules } from './progress';
import type { Rule } from './rule';
import { safety_rules } from './safety';
import { text_rules } from './texts';
import { week_rules } from './week';

const rules: Rule[] = [
  ...goal_rules,
  ...week_rules,
  ...day_rules,
  ...dose_rules,
  ...safety_rules,
  ...cardio_rules,
  ...progress_rules,
  ...text_rules,
];

/** How the plans of many people keep a rule. */
export interface Verdict {
  rule: Rule;
  /** Whom it concerns, and who has a plan that breaks it, with what is wrong. */
  concerned: Who[];
  broken: { who: Who; fault: string }[];
}

/** Looks at the plans of a share of everybody. */
export function judge(share: number): Verdict[] {
  const verdicts: Verdict[] = rules.map(rule => ({ rule, concerned: [], broken: [] }));
  for (const who of people(share)) {
    const plan = planOf(who);
    for (const verdict of verdicts) note(verdict, plan);
  }
  return verdicts;
}

function note({ rule, concerned, broken }: Verdict, plan: Plan): void {
  if (rule.concerns?.(plan) === false) return;
  const { who } = plan;
  concerned.push(who);
  const fault = rule.fault(plan);
  if (fault) broken.push({ who, fault });
}

/** "lifting,gym,…: what is wrong" of so many people, spread over all that have such a plan. */
export function examplesOf({ broken }: Verdict, count: number): string[] {
  const step = Math.max(1, broken.length / count);
  const places = Array.from({ length: Math.min(count, broken.length) }, (_, at) => Math.floor(at * step));
  return places.map(place => `${nameOf(broken[place]!.who)}: ${broken[place]!.fault}`);
}
