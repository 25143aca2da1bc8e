import { bind, type QVApp } from '../src/app';
import { formatYmd } from '../src/platform/dates';
import { now, today } from '../src/platform/tasks';
import type { PreferenceChange } from '../src/preferences';

// biome-ignore-start lint/suspicious/noExplicitAny: a stand-in answers with as little as its test needs
type StandIn<Member> = Member extends (...details: infer Details) => unknown
  ? (...details: Details) => any
  : any;
// biome-ignore-end lint/suspicious/noExplicitAny: as above

/** What takes the place of neighbours in a test; a name that they no longer have is a typing error. */
export type StandIns = {
  [Name in keyof typeof QVApp]?: {
    [Member in keyof (typeof QVApp)[Name]]?: StandIn<(typeof QVApp)[Name][Member]>;
  };
};

/** Binds stand-ins alone, for a test that loads no neighbour. */
export function bindAlone(stand_ins: StandIns): void {
  bind(stand_ins as Parameters<typeof bind>[0]);
}

/** An answer that the user gives now, of which a test says what matters to it. */
export function answerWith(more: Partial<PreferenceChange>): PreferenceChange {
  return {
    type: 'goal',
    text: '1',
    detail: '',
    category: '',
    category_2nd_tier: '',
    source: '',
    source_page: '',
    bypass_plan_change: false,
    time: now(),
    given_on: formatYmd(today()),
    ...more,
  };
}
