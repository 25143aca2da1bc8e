import { current_lang } from '../device';

const last_words =
  'ball|beug|bik|box|curl|dehn|drück|ergometer|erinner|gelenk|gewicht|halbkreis|heb|hüpf|intervall|kipp|kniebeug|kreis|lauf|maschin|press|rotation|ruder|rückseit|schenkel|schmidt|schritt|schwimm|schwing|sprung|stand|steig|streck|stütz|tipp|wirbelsäul|zieh';
const joint = new RegExp(`(?<=\\p{L}{3})(?=(?:${last_words})(?:er|en?|n|ung(?:en)?)?(?!\\p{L}))`, 'giu');

/** "Abduktorenmaschine" with a soft hyphen before its last word. Shorter ones have room in one piece. */
export const partGermanWords = (words: string): string =>
  words.replace(/\p{L}{11,}/gu, word => word.replace(joint, '\u00AD'));

/** A name which in large letters may need two lines for one German word: not every browser parts it by itself. */
export function partedWords(name: string): string {
  return current_lang === 'de' && matchMedia('(width < 17.5rem)').matches ? partGermanWords(name) : name;
}
