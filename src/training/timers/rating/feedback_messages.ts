/*
 * Turns the id of a coach's message into an icon and a text. The table of icons also decides which
 * ids are known: an id that isn't in it gets the check mark and no words, even if a text for it
 * exists.
 */
import type { TextKey } from '../../../res';
import './feedback_messages.css';
import { type Markup, markup, richText } from '../../../platform/markup';

/** What the coach answers to a rating of the set's difficulty. */
interface FeedbackMessage {
  icon: Markup;
  text: Markup;
}

/**
 * Glyphs appear in the order listed. An entry may hold several classes, while "separator" stands
 * for a gap.
 */
const icons: Partial<Record<string, readonly string[]>> = {
  increased_weight: ['qv-icon-weight', 'ion-arrow-up-c'],
  decreased_weight: ['qv-icon-weight', 'ion-arrow-down-c'],
  increased_reps: ['qv-icon-intensity5'],
  decreased_reps: ['qv-icon-intensity5 icon_mirrored'],
  increased_sets: ['qv-icon-intensity5'],
  decreased_sets: ['ion-fast-forward'],
  switched_exercise_easier: ['ion-arrow-swap icon_turned_easier'],
  switched_exercise_harder: ['ion-arrow-swap icon_turned_harder'],
  increased_weight_decreased_reps: [
    'qv-icon-weight',
    'ion-arrow-up-c',
    'separator',
    'qv-icon-intensity5 icon_mirrored',
  ],
  increased_time: ['ion-stopwatch', 'ion-arrow-up-c'],
  decreased_time: ['ion-stopwatch', 'ion-arrow-down-c'],
};

/** The message that the server names by its id; for any other id a check mark alone. */
export function feedbackMessage(message_id: string): FeedbackMessage {
  // Object.hasOwn keeps an id such as "toString" from finding something inherited.
  const glyphs = Object.hasOwn(icons, message_id) ? icons[message_id] : undefined;
  if (!glyphs) return { icon: glyph('ion-checkmark'), text: markup`` };
  return {
    icon: markup`${glyphs.map((name, place) => markup`${place > 0 && '\u00a0'}${glyph(name)}`)}`,
    text: richText(`workout_adaptive_progression_${message_id}` as TextKey),
  };
}

function glyph(name: string): Markup {
  // With the single spaces that feedbackMessage puts before this gap and before the next glyph,
  // eight stand between the two signs.
  if (name === 'separator') return markup`${'\u00a0'.repeat(6)}`;
  return markup`<div class="icon-font-div ${name}"></div>`;
}
