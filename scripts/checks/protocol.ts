import { code, named, protocol, simulator } from './sources';

/** The server sends them, and no screen shows them. */
const unread = new Set(['brzycki']);

/** Scripts that the app never asks, and fields and members of answers that it neither sends nor reads. */
export function protocolFaults(): string[] {
  const words = new Set([...code.values()].flatMap(text => text.match(/\w+/g) ?? []));
  return [...protocol].flatMap(([path, text]) =>
    named(text, /^\s+(\w+)\??: /gm)
      .filter(name => !['sent', 'answer'].includes(name) && !words.has(name) && !unread.has(name))
      .map(name => `${path} describes ${name}, of which the app knows nothing`),
  );
}

/** The example of a server has nothing of the app that somebody else's wouldn't have. */
export function serverFaults(): string[] {
  return [...protocol, ...simulator]
    .filter(([, text]) => /(from|import) ?\(?'(\.\.\/)+src\//.test(text))
    .map(([path]) => `${path} must not import the app: what both sides need lies in protocol/`);
}
