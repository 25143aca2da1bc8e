/** English words in the code that may reach the screen: there they belong into the catalogues, for the other languages. */
import { type SyntaxNode, syntax, textsIn } from './syntax';

/** What is seen only with the app in English, or by those who build it. */
const english_places = new RegExp(
  `^src/(${[
    '(gallery|dashboard|fitness_tests/levels)/.*',
    'account/edition_titles',
    'notifications/reminders/(motivation_lines|quotations)',
    'platform/phone/(device|simulated_.*)',
  ].join('|')})`,
);

/** The insights that this file makes are shown in English alone. */
const english_texts = new Map([['src/training/checks/feeling_sheet.ts', /^(Great\. We won't|Feeling Cal)/]]);

/** English names that stay as they are in every language, or that keyboards, phones, servers and usage events know. */
const names = new RegExp(
  `^(${[
    'Enter|Escape|Tab|Home|End',
    'Android|Phone|Tablet|Apple Watch Running|Rest',
    'Login|Goal|Gender|Muscles|Gym|Preferences|Supersets|Joints|Recovery|Audio|Feedback|Equipment|Notification',
    'Facebook|Twitter|Quorva|\\(Quorva: \0\\)',
  ].join('|')})$`,
);

const tag = /<[^>]*>/g;
const english_word = /(^|[\s("',])[A-Z][a-z]{2,}(?=$|[\s,.!?:)"'])/;

/** Errors and console lines, which developers read, and names of files. */
function isForNobody({ type, callee }: SyntaxNode): boolean {
  if (type === 'ImportDeclaration') return true;
  const called = callee?.object?.name ?? callee?.name;
  return (type === 'NewExpression' || type === 'CallExpression') && /Error$|^console$/.test(called);
}

export function englishWordFaults(): string[] {
  return [...syntax]
    .filter(([path]) => !english_places.test(path))
    .flatMap(([path, program]) =>
      textsIn(program, node => !isForNobody(node))
        .filter(text => english_word.test(text.replace(tag, ' ')) && !names.test(text))
        .filter(text => !english_texts.get(path)?.test(text))
        .map(text => `${path} says "${text.replaceAll('\0', '…')}" in English: put it into the catalogues`),
    );
}
