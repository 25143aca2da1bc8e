import { QVApp } from '../app';

export type Row = Record<string, unknown>;

/** The rows of a reply; undefined when it is no list of them. */
export function readRows(text: string): Row[] | undefined {
  const rows = QVApp.net.decodeReply(text);
  const is_list = Array.isArray(rows) && rows.every(row => typeof row === 'object' && row !== null);
  return is_list ? rows : undefined;
}
