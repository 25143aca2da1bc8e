import { readdirSync, readFileSync } from 'node:fs';
import { code, named } from './sources';

/** The server sends them, and no screen shows them. */
const unread = new Set(['brzycki']);

/** Scripts that the app never asks, and fields and members of answers that it neither sends nor reads. */
export function protocolFaults(): string[] {
  const words = new Set([...code.values()].flatMap(text => text.match(/\w+/g) ?? []));
  return readdirSync('protocol').flatMap(file => {
    const text = readFileSync(`protocol/${file}`, 'utf8');
    return named(text, /^\s+(\w+)\??: /gm)
      .filter(name => !['sent', 'answer'].includes(name) && !words.has(name) && !unread.has(name))
      .map(name => `protocol/${file} describes ${name}, of which the app knows nothing`);
  });
}
