/** What a text holds as JSON; undefined when it is none. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}

/** The list that a text holds as JSON; an empty one when it is none. */
export function parseList(text: string | null | undefined): unknown[] {
  const list = parseJson(text);
  return Array.isArray(list) ? list : [];
}
