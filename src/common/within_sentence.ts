import { current_lang } from './device';

/** A name as it stands within a sentence: German still writes it large, and Chinese has "维生素C". */
export function withinSentence(name: string): string {
  return ['de', 'zh'].includes(current_lang) ? name : name.toLowerCase();
}
