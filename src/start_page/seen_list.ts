import { appStyles, listKey } from '../common/start_page/seen_list';
import { readNamed } from '../common/stored/stored_by_name';

/**
 * Shows today's list as it was last seen, in place of its outlines. In a tree of its own nothing finds what can't be
 * used yet.
 */
export function showSeenList(current_lang: string): void {
  const styles = appStyles();
  const key = listKey(current_lang);
  const kept = readNamed('seen_list');
  if (!styles || !kept?.startsWith(key) || !document.body.matches('.opens_on_list')) return;
  const place = document.createElement('div');
  place.id = 'seen_list';
  place.inert = true;
  const tree = place.attachShadow({ mode: 'closed' });
  const own_styles = styles.cloneNode() as HTMLLinkElement;
  own_styles.onload = () =>
    tree.append(new DOMParser().parseFromString(kept.slice(key.length), 'text/html').body);
  tree.append(own_styles);
  document.body.append(place);
}
