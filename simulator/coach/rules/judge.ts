import { cardio_rules } from './cardio';
import { day_rules } from './day';
import { dose_rules } from './dose';
import { goal_rules } from './goals';
import { half_year_rules } from './half_year';
import { lifeOf } from './lives';
import { other_days_rules } from './other_days';
import { nameOf, people, type Who } from './people';
import { planOf } from './plans';
import { progress_rules } from './progress';
import type { Rule } from './rule';
import { safety_rules } from './safety';
import { text_rules } from './texts';
import { week_rules } from './week';
import { wish_rules } from './wishes';

const rules: Rule[] = [
  ...goal_rules,
  ...week_rules,
  ...other_days_rules,
  ...day_rules,
  ...dose_rules,
  ...safety_rules,
  ...cardio_rules,
  ...progress_rules,
  ...text_rules,
  ...wish_rules,
];

/** How many people keep a rule. */
export interface Verdict {
  rule: Pick<Rule, 'name' | 'is_strict'>;
  /** Whom it concerns, and who has a plan that breaks it, with what is wrong. */
  concerned: Who[];
  broken: { who: Who; fault: string }[];
}

/** Looks at the first fortnight of so many people. */
export function judgeFortnights(count: number): Verdict[] {
  return judge(rules, people(count), planOf);
}

/** Looks at the first half year of so many people. */
export function judgeHalfYears(count: number): Verdict[] {
  return judge(half_year_rules, people(count), lifeOf);
}

function judge<Subject>(rules: Rule<Subject>[], people: Iterable<Who>, subjectOf: (who: Who) => Subject) {
  const verdicts = rules.map(rule => ({ rule, concerned: [] as Who[], broken: [] as Verdict['broken'] }));
  for (const who of people) {
    const subject = subjectOf(who);
    for (const { rule, concerned, broken } of verdicts) {
      // Those speak of weeks whose days are alike.
      if (who.week !== 'alike' && !rule.is_strict) continue;
      if (rule.concerns?.(subject) === false) continue;
      concerned.push(who);
      const fault = rule.fault(subject);
      if (fault) broken.push({ who, fault });
    }
  }
  return verdicts;
}

/** "lifting,gym,…: what is wrong" of so many people, spread over all that have such a plan. */
export function examplesOf({ broken }: Verdict, count: number): string[] {
  const step = Math.max(1, broken.length / count);
  const places = Array.from({ length: Math.min(count, broken.length) }, (_, at) => Math.floor(at * step));
  return places.map(place => `${nameOf(broken[place]!.who)}: ${broken[place]!.fault}`);
}
