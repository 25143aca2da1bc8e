import { current_lang } from '../device';

const last_words =
  'ball|beug|bik|box|curl|dehn|drück|ergometer|gelenk|gewicht|halbkreis|heb|hüpf|intervall|kipp|kniebeug|kreis|lauf|maschin|press|rotation|ruder|rückseit|schenkel|schmidt|schritt|schwimm|schwing|sprung|stand|steig|streck|stütz|tipp|wirbelsäul|zieh';
const joint = new RegExp(`(?<=\\p{L}{4})(?=(?:${last_words})(?:er|en?|n|ung)?(?!\\p{L}))`, 'giu');

/** "Abduktorenmaschine" with a soft hyphen before its last word. Shorter ones have room in one piece. */
export const partGermanName = (name: string): string =>
  name.replace(/\p{L}{13,}/gu, word => word.replace(joint, '\u00AD'));

/** The name of an exercise, which in large letters may need two lines for one German word: not every browser parts it. */
export function partedName(name: string): string {
  return current_lang === 'de' && matchMedia('(width < 17.5rem)').matches ? partGermanName(name) : name;
}
