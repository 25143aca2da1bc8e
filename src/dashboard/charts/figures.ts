/** What charts say to users who can't see them: what they show in a sentence, and then figure by figure. */
import { type Markup, markup } from '../../platform/markup';
import { text } from '../../res';

export interface Figure {
  /** A day, or a part of a whole. */
  name: string;
  amount: number;
  /** The amount with its unit; none where a button of the drawing says it. */
  words?: string;
  /** What it is made of, for the list alone. */
  more?: string;
}

/** In the order of their days, or parts in any order. */
export type Figures = { days: Figure[] } | { parts: Figure[] };

/** The sentence and the list, for readers alone. */
export function spokenFigures(figures: Figures): Markup {
  const list = 'days' in figures ? figures.days : figures.parts;
  const rows = list.filter(({ words }) => words).map(figure => markup`<li>${wordsOfFigure(figure)}</li>`);
  return markup`<p>${summaryOf(figures)}</p>${rows.length > 0 && markup`<ul>${rows}</ul>`}`;
}

export function wordsOfFigure({ name, words, more }: Figure): string {
  return `${name}: ${words}${more ? ` (${more})` : ''}`;
}

function summaryOf(figures: Figures): string {
  const known = ('days' in figures ? figures.days : figures.parts).filter(({ amount }) => amount > 0);
  const [highest, ...others] = [...known].sort((one, other) => other.amount - one.amount);
  if (!highest) return text('dashboard_summary_nothing');
  if ('parts' in figures) {
    const largest = [highest, ...others.slice(0, 2)].map(({ name }) => name).join('; ');
    return `${text('dashboard_summary_parts')} ${largest}.`;
  }
  const told = ({ name, words }: Figure) => `${words}, ${name}`;
  if (figures.days.length === 1) return told(highest);
  const span = `${figures.days[0]!.name} – ${figures.days.at(-1)!.name}`;
  const ends = [
    `${text('dashboard_summary_highest')} ${told(highest)}`,
    `${text('dashboard_summary_latest')} ${told(known.at(-1)!)}`,
  ];
  return `${[span, ...ends].join('. ')}.`;
}
