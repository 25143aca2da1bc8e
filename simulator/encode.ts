/*
 * Turns a reply into the text that goes over the wire and, if the mode asks for it, adds a hostile
 * mark to texts on the way. Strings, pages and sentences are handled directly; other replies pass
 * through spoil, unless the mode is off, and then through encode, which puts the JSON together
 * itself. withoutMarks works the other way, on the fields of a request.
 */
import type { Sets } from '../protocol';
import { type Reply, Sentence } from './call';
import { Page } from './page';

export type HostileMode = 'off' | 'texts' | 'all';

const hostile_mark = `<img src=x onerror="window.hostile=1"><b>"'&`;

const texts = new Set([
  'ex_name',
  'previous_performance',
  'protocol_summary',
  'intensity_param',
  'movement_plane_title',
  'desc_content',
  'print_prefix',
  'print_suffix',
  'user_name',
  'display_name',
  'food_name',
  'serving_type',
  'default_measurement',
  'nutrient_name',
  'unit',
  'title',
  'name',
  'label',
  'instructions',
  'short_text',
  'long_text',
]);
const texts_in_markup = new Set(['ex_phase', 'day_of_week_display']);
/** Maps from numbers to texts. */
const text_maps = new Set(['name_values_all_ex_array']);
const text_keys = new Set(['measurement_types']);
const marks = new Set([
  'ex_phase_class',
  'ex_type',
  'img_url',
  'prescribed_mod',
  'movement_plane',
  'desc_type',
  'gender',
  'cuisine',
  'recommendation_target',
  'colour',
  'color',
]);

/** What a request sends back of the texts that the mode has spoilt, as the server knows them. */
export function withoutMarks(fields: Record<string, string>): Record<string, string> {
  // Within a JSON string the mark has its double quotes escaped, so there is a second form to look
  // for.
  const in_json = JSON.stringify(hostile_mark).slice(1, -1);
  return Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [
      name,
      value.replaceAll(hostile_mark, '').replaceAll(in_json, ''),
    ]),
  );
}

/** The reply as it goes over the wire, with hostile texts where the mode asks for them. */
export function encodeReply(reply: Reply, mode: HostileMode = 'off'): string {
  if (typeof reply === 'string') return reply;
  if (reply instanceof Page) return reply.html;
  if (reply instanceof Sentence) return mode === 'off' ? reply.text : reply.text + hostile_mark;
  return encode(mode === 'off' ? reply : spoil(reply, mode));
}

/** JSON as usual, but with the sets of an exercise in falling order. */
function encode(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(encode).join(',')}]`;
  if (!value || typeof value !== 'object') return JSON.stringify(value ?? null);
  const members = Object.entries(value).map(([name, member]) => {
    const text = name === 'protocol' ? encodeSets(member as Sets) : encode(member);
    return `${JSON.stringify(name)}:${text}`;
  });
  return `{${members.join(',')}}`;
}

/**
 * Written by hand because a JavaScript object lists whole-number keys in rising order, however
 * they were put in: sets 1, 2 and 3 go out as 3, 2, 1.
 */
function encodeSets(sets: Sets): string {
  const numbers = Object.keys(sets).sort((a, b) => Number(b) - Number(a));
  return `{${numbers.map(number => `"${number}":${JSON.stringify(sets[number])}`).join(',')}}`;
}

function spoil(value: unknown, mode: HostileMode, name = ''): unknown {
  // Items of a list go by the name of the list, so the strings in desc_content are spoilt too.
  if (Array.isArray(value)) return value.map(each => spoil(each, mode, name));
  if (value && typeof value === 'object') {
    return Object.fromEntries(
      Object.entries(value).map(([key, member]) => [
        text_keys.has(name) ? key + hostile_mark : key,
        spoil(member, mode, text_maps.has(name) ? 'name' : key),
      ]),
    );
  }
  if (typeof value !== 'string' || value === '' || value === 'NULL') return value;
  if (/^[[{]/.test(value)) return spoilJson(value, mode, name);
  // A text that reads as a number stays one, or its reader could no longer parse it; img_url is
  // let through and gets the mark in the mode 'all'.
  if (name !== 'img_url' && !Number.isNaN(Number(value))) return value;
  if (texts_in_markup.has(name)) return value.replace('</span>', `${hostile_mark}</span>`);
  return texts.has(name) || (mode === 'all' && marks.has(name)) ? value + hostile_mark : value;
}

/** Some texts hold JSON, and one of them a list without its brackets. */
function spoilJson(text: string, mode: HostileMode, name: string): string {
  // For example '{"a":1},{"b":2}' is parsed within brackets that are cut off again. An object such
  // as '{"a":[{},{}]}' takes this way too and comes out whole, since the added brackets go again.
  const is_bare_list = text.includes('},{') && text.startsWith('{') && !text.endsWith('}}');
  if (!is_bare_list) return JSON.stringify(spoil(JSON.parse(text), mode, name));
  return JSON.stringify(spoil(JSON.parse(`[${text}]`), mode, name)).slice(1, -1);
}
