import type { InsightGroup } from '../../protocol';
import { loadTable } from '../platform/scripts';

/** How the insights of one template look. */
export interface Template {
  /** A picture below `resources/`, two of them, or the classes of an icon. */
  icon: string | readonly string[];
  color_group: InsightGroup;
  group_title: string;
}

declare global {
  /** The templates by id, from a script that ships with the app. */
  var notifications_display_content: Record<string, Template> | undefined;
}

let loading: Promise<unknown> | undefined;

/** Loads the tables of templates and of the app's own notices. They aren't needed before there is something to say. */
export async function loadNoticeTables(): Promise<void> {
  loading ??= Promise.all([
    loadTable('resources/big_objects_general/notifications_display_content'),
    loadTable('resources/big_objects_general/notifications_oneoff_display_content'),
  ]);
  await loading;
  // What a bad line has kept back may come the next time.
  if (!globalThis.notifications_display_content) loading = undefined;
}
