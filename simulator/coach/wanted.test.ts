import { expect, test } from 'vitest';
import { readyAccount, setPreference } from '../world';
import { planWeek } from './plan';

test.each(['trapezius', 'deltoids'] as const)(
  'who chooses the %s does not do the same twice a day',
  muscle => {
    const monday = '2026-01-05';
    const account = readyAccount(100003, new Date(monday));
    setPreference(account, muscle, { text: '1', category: 'muscles' });
    for (const day of ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const)
      setPreference(account, day, { detail: '30' });
    const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
    const pairs = lifts.slice(1).map((name, at) => `${lifts[at]}, ${name}`);
    expect(lifts.join()).toMatch(/Shrug|Lateral Raise/);
    expect(pairs.filter(pair => /Shrug, .*Shrug|Face Pull, .*Reverse Fly/.test(pair))).toEqual([]);
  },
);
