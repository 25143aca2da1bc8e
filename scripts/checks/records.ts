import { code, named } from './sources';

/** Stores of records that no defineRecord() describes: they would hold nothing. */
export function recordFaults(): string[] {
  const described = new Set(named([...code.values()].join('\n'), /defineRecord(?:<[^(]*>)?\('(\w+)'/g));
  return [...code].flatMap(([path, text]) =>
    named(text, /\brecord: '(\w+)'/g)
      .filter(record => !described.has(record))
      .map(record => `${path} has a store of '${record}', which no defineRecord() describes`),
  );
}
