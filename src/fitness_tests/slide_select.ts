import { QVApp } from '../app';
import { markup } from '../platform/markup';
import { type AnyRecord, type Description, find, RecordView } from '../platform/screen';

interface Span {
  left: number;
  right: number;
}

/** How much of the window an item takes up, in px. */
function share(item: Span, window: Span): number {
  if (item.left >= window.right || item.right <= window.left) return 0;
  return item.right >= window.right ? window.right - item.left : item.right - window.left;
}

/** The item that takes up most of the window, the last of equals; the chosen one stays while none takes as much. */
export function itemInWindow(items: readonly Span[], window: Span, chosen: number): number {
  let best = chosen;
  items.forEach((item, place) => {
    const overlaps = item.right >= window.left && item.left <= window.right;
    const rival = items[best];
    const best_share = rival ? share(rival, window) : 0;
    if (overlaps && share(item, window) >= best_share) best = place;
  });
  return best;
}

/**
 * A strip of pictures that picks the level of a fitness test: what comes to stand in the window in its middle is
 * chosen. The page says in `own` which test it is, and where the window lies from the strip's left edge.
 */
export class SlideSelect extends RecordView {
  static override defaults: Description = { direction: 'horizontal', keep_scroll: true };

  /** For each scroll movement: chooses what now takes up most of the window. */
  scrollingList(): void {
    const { centered_left_position, centered_right_position, selected_id } = this.own;
    const strip = this.place().left;
    const items = this.rowElements.map(row => {
      const { left, right } = row.getBoundingClientRect();
      return { left: left - strip, right: right - strip };
    });
    const window = { left: centered_left_position, right: centered_right_position };
    const before = this.selectedPlace();
    const place = itemInWindow(items, window, document.getElementById(selected_id) ? before : -1);
    if (place < 0 || place === before) return;
    this.select(place);
    this.own.selected_id = this.rowElements[place]?.querySelector('.workout_item')?.id;
  }

  /** When the strip has come to rest: moves the choice into the window, and shows it on the page. */
  snapToSelected(): void {
    const record = this.selected[0];
    const row = this.rowElements[this.selectedPlace()];
    if (!record || !row) return;
    const way = row.getBoundingClientRect().left - this.place().left - this.own.centered_left_position;
    if (Math.abs(way) >= 1) this.scrollTo({ left: this.scrollOffset.left + way }, true);
    showInstructions(record);
    this.dressButton(record);
  }

  private selectedPlace(): number {
    return this.rows.findIndex(({ record }) => this.isSelected(record));
  }

  /** The level that is stored already can't be chosen again. */
  private dressButton(record: AnyRecord): void {
    const { test_id } = this.own;
    const is_stored = Number(QVApp.preferences.preferenceText(test_id) ?? -1) === Number(record.get('value'));
    const button = find(`fit_test_selection_button_${test_id}`);
    button?.setDisabled(is_stored);
    button?.toggleClass('horizontal_list_button_selected', is_stored);
  }
}

function showInstructions(record: AnyRecord): void {
  const { id, name, desc_type, img_url } = record.data();
  const [block, header, , body] = QVApp.exercises.loadExerciseInstructions(
    markup``,
    record.data(),
    name,
    desc_type,
    'fitness_test',
    name,
  );
  const video = document.getElementById(`exercise_video_${id}`);
  if (!(video instanceof HTMLVideoElement)) {
    find(`fitness_test_instructions_${id}`)?.setContent(
      markup`<div class="exercise-instructions">${block}</div>`,
    );
    return;
  }
  const address = `${import.meta.env.VITE_MEDIA_SERVER ?? ''}/Videos/Android/${img_url}.mp4`;
  if (video.getAttribute('src') !== address) video.src = address;
  replaceElement(`instructions_header_${id}`, header.text);
  replaceElement(`instructions_body_${id}`, body.text);
}

function replaceElement(id: string, text: string): void {
  const element = document.getElementById(id);
  if (element) element.outerHTML = text;
}
