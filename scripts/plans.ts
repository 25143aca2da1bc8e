/**
 * `node scripts/run.mjs plans 3000` tells how the first fortnights of 3000 people, and the first half years of 500 of them,
 * keep a good coach's rules; `node scripts/run.mjs plans lifting,gym,most,m25,3,60,none,high` shows the fortnight of one
 * who does all of it, and with `half_year` after it a line for each exercise with its weeks.
 */

import { examplesOf, judgeFortnights, judgeHalfYears, type Verdict } from '../simulator/coach/rules/judge';
import { lifeOf } from '../simulator/coach/rules/lives';
import { accountOf, personCalled, type Who } from '../simulator/coach/rules/people';
import { type Entry, finish, first_monday, sign_up_day, workoutOn } from '../simulator/coach/rules/plans';
import { doseOf } from '../simulator/coach/rules/rule';
import { addDays } from '../simulator/dates';

const [wanted = '3000', span] = process.argv.slice(2);
if (!wanted.includes(',')) {
  const count = Number(wanted);
  for (const verdict of [...judgeFortnights(count), ...judgeHalfYears(count / 6)]) showVerdict(verdict);
} else if (span === 'half_year') showHalfYear(personCalled(wanted));
else showPlan(personCalled(wanted));

/** A line for each exercise, with the weeks in which it changes. */
function showHalfYear(who: Who): void {
  const changes = new Map<string, string[]>();
  for (const [week, { main }] of lifeOf(who).weeks.entries()) {
    for (const entry of main) {
      const is_brisk = entry.record.prescribed_mod === 'challenging_aerobic';
      const name = is_brisk ? `${entry.name}, brisk` : entry.name;
      const known = changes.get(name) ?? [];
      const dose = briefDoseOf(entry);
      if (!isLike(known.at(-1)?.split(': ')[1], dose)) known.push(`${week + 1}: ${dose}`);
      changes.set(name, known);
    }
  }
  for (const [name, doses] of changes) console.log(`${name}  ${doses.join(', ')}`);
}

/** Speeds within half a kilometre are alike: a short way is known too roughly. */
function isLike(before = '', dose: string): boolean {
  const is_speed = before.endsWith('km/h') && dose.endsWith('km/h');
  return is_speed ? Math.abs(parseFloat(before) - parseFloat(dose)) < 0.5 : before === dose;
}

/** All but the name; of cardio the speed, since its minutes follow the day's. */
function briefDoseOf(entry: Entry): string {
  const { distance, time } = entry.record.protocol['1']!;
  if (distance) return `${((60 * Number(distance)) / Number(time)).toFixed(1)} km/h`;
  return doseOf(entry).slice(entry.name.length + 1);
}

function showPlan(who: Who): void {
  const account = accountOf(who, sign_up_day);
  for (let day = 0; day < 14; day++) {
    account.today = addDays(first_monday, day);
    const workout = workoutOn(account, account.today);
    if (workout.all.length === 0) continue;
    console.log(`\n${workout.date}`);
    for (const entry of workout.all) {
      const { ex_phase_class, prescribed_mod, rest } = entry.record;
      console.log(`  ${ex_phase_class.padEnd(13)} ${doseOf(entry)}, ${rest} s of rest, ${prescribed_mod}`);
    }
    finish(account, workout);
  }
}

function showVerdict(verdict: Verdict): void {
  const { rule, concerned, broken } = verdict;
  const share = (100 * broken.length) / Math.max(1, concerned.length);
  console.log(`\n${share.toFixed(1)} % (${broken.length} of ${concerned.length})  ${rule.name}`);
  if (broken.length === 0) return;
  for (const example of examplesOf(verdict, 3)) console.log(`    ${example.slice(0, 300)}`);
  console.log(`    mostly ${mostHit(verdict).join(', ')}`);
}

/** The answers whose people have such plans most often. */
function mostHit({ concerned, broken }: Verdict): string[] {
  const all = countAnswers(concerned);
  const hit = [...countAnswers(broken.map(({ who }) => who))].map(
    ([answer, count]) => [answer, Math.round((100 * count) / all.get(answer)!)] as const,
  );
  return hit
    .sort(([, a], [, b]) => b - a)
    .slice(0, 6)
    .map(([answer, percent]) => `${answer} (${percent} %)`);
}

function countAnswers(people: Who[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const [trait, value] of people.flatMap(who => Object.entries(who))) {
    const answer = `${trait} ${value}`;
    counts.set(answer, (counts.get(answer) ?? 0) + 1);
  }
  return counts;
}
