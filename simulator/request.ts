import type { IncomingMessage } from 'node:http';

export interface Fields {
  fields: Record<string, string>;
  json: Record<string, unknown>;
  repeated: string[];
}

/** The whole body of a request as text. */
export async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks).toString('utf8');
}

/** The fields of the query and of a form, decoded. */
export function readFields(query: URLSearchParams, body: string): Fields {
  const fields: Record<string, string> = {};
  const json: Record<string, unknown> = {};
  const repeated = new Set<string>();
  for (const [name, value] of [...query, ...new URLSearchParams(body)]) {
    if (name in fields) repeated.add(name);
    fields[name] = value;
    if (/^[[{]/.test(value)) {
      try {
        json[name] = JSON.parse(value);
      } catch {
        // Text that only looks like JSON.
      }
    }
  }
  return { fields, json, repeated: [...repeated] };
}

/** The value of a cookie, or the empty text. */
export function readCookie(request: IncomingMessage, name: string): string {
  const pairs = (request.headers.cookie ?? '').split(';').map(pair => pair.trim().split('='));
  return pairs.find(([key]) => key === name)?.[1] ?? '';
}
