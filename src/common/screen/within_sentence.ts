import { current_lang } from '../device';

/** A name as it stands within a sentence: German still writes it large, and Chinese has "维生素C". */
export function withinSentence(name: string): string {
  return ['de', 'zh'].includes(current_lang) ? name : name.toLowerCase();
}

/** What stands between the parts of a list: a Chinese comma is as wide as a character and brings its own room. */
export function listComma(): string {
  return current_lang === 'zh' ? '，' : ', ';
}
