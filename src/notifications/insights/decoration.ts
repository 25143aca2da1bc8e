import type { Template } from '../notice_tables';
import type { Insight } from '../records';

/** A record as the server sent it, whatever that may hold. */
export type SentInsight = Partial<Record<keyof Insight, unknown>>;

const is_picture = /^images\/(?!.*\.\.)[\w/-]+\.(jpg|png)$/;
const is_class = /^[\w-]+( [\w-]+)*$/;

/** Gives an insight the icon, colours and title of its template. Without one it keeps what the server sent. */
export function decorateInsight(sent: SentInsight): SentInsight {
  const template = templateOf(sent.template_id);
  if (!template) return withSafeLook(sent);
  const { icon, color_group, group_title } = template;
  return { ...sent, icon, icon_array: icon, group: color_group, group_title };
}

/** Leaves out an icon or a group that is none. */
export function withSafeLook(sent: SentInsight): SentInsight {
  const icon = String(sent.icon ?? '');
  const group = String(sent.group ?? '');
  const is_icon = is_class.test(icon) || icon.split(',').every(path => is_picture.test(path));
  return {
    ...sent,
    icon: is_icon ? icon : '',
    icon_array: is_icon ? icon.split(',') : '',
    group: is_class.test(group) ? group : '',
  };
}

/** The insights of a reply that say something; undefined when it is no list of them. */
export function readInsights(reply: unknown): SentInsight[] | undefined {
  if (!Array.isArray(reply)) return undefined;
  return reply.filter(entry => entry?.template_id || entry?.short_text);
}

/** What the table says about the look of a template's insights. */
function templateOf(id: unknown): Template | undefined {
  const table = globalThis.notifications_display_content ?? {};
  return Object.hasOwn(table, String(id)) ? table[String(id)] : undefined;
}
