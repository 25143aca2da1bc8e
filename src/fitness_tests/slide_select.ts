import { QVApp } from '../app';
import { exerciseInstructions, playLevelVideo } from '../common/exercises/exercise_instructions';
import { hasWayOn } from '../common/screen/next_button';
import { markup } from '../platform/markup';
import { type AnyRecord, find, RecordView, setShown } from '../platform/screen';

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

/** How wide a level's picture is, and with it the strip's window, in px. */
const window_width = 75;

/**
 * A strip of pictures that picks the level of a fitness test: what comes to stand in its window is
 * chosen. `own.test_id` says which test it is.
 */
export class SlideSelect extends RecordView {
  // The class keeps a carousel around it from following the same finger.
  static override css = `${RecordView.css} q-own-drags`;
  static override defaults: RecordView['settings'] = { direction: 'horizontal', keep_scroll: true };

  /** The user has put a level into the window: it is the answer when they go on. */
  is_picked = false;
  /** On its way to what was chosen: nothing that passes the window meanwhile is. */
  private is_gliding = false;
  /** The strip was touched, turned by a wheel or reached by keys: since then it moves because the user wants it to. */
  private is_used = false;

  override build(): void {
    super.build();
    for (const event of ['pointerdown', 'wheel', 'keydown'] as const) {
      this.element.addEventListener(event, () => this.noteUse(), { passive: true });
    }
  }

  private noteUse(): void {
    this.is_gliding = false;
    this.is_used = true;
  }

  /** The user chooses the level at a place. */
  pick(place: number): void {
    const [before] = this.selected;
    const { record } = this.rows[place]!;
    this.is_picked = true;
    this.select(record);
    this.fire('change', record, before);
    this.markAnswer(record);
  }

  /** The level in the window, where it is another than the one that is stored. */
  get newLevel(): number | undefined {
    const [record] = this.selected;
    return record && !this.isStored(record) ? record.get('value') : undefined;
  }

  /** For each scroll movement of the user's: chooses what now takes up most of the window. */
  scrollingList(): void {
    if (this.is_gliding) return;
    const { left: strip } = this.bounds();
    const items = this.rowElements.map(row => {
      const { left, right } = row.getBoundingClientRect();
      return { left: left - strip, right: right - strip };
    });
    const left = this.windowStart();
    const before = this.selectedPlace();
    const place = itemInWindow(items, { left, right: left + window_width }, before);
    if (place < 0 || place === before) return;
    if (this.is_used) return this.pick(place);
    this.select(place);
    this.markAnswer(this.rows[place]!.record);
  }

  /** When the strip has come to rest: moves the choice into the window, and shows it on the page. */
  snapToSelected(animated = true): void {
    const record = this.selected[0];
    const row = this.rowElements[this.selectedPlace()];
    if (!record || !row) return;
    const way = row.getBoundingClientRect().left - this.bounds().left - this.windowStart();
    this.is_gliding = animated && Math.abs(way) >= 1;
    if (Math.abs(way) >= 1) this.scrollTo({ left: this.scrollOffset.left + way }, animated);
    showInstructions(record);
    this.markAnswer(record);
  }

  /** The first level stands in the window until the strip is moved. */
  private windowStart(): number {
    return Number.parseFloat(getComputedStyle(this.query('.q-body')!).paddingLeft);
  }

  private selectedPlace(): number {
    return this.rows.findIndex(({ record }) => this.isSelected(record));
  }

  private isStored(record: AnyRecord): boolean {
    return (
      Number(QVApp.preferences.preferenceText(String(this.own.test_id)) ?? -1) === Number(record.get('value'))
    );
  }

  /**
   * The level that the user has taken is ringed, and can't be taken again. Any other one is only looked at, until the
   * user picks it: then the way on takes it, and where there is none the button stands out.
   */
  private markAnswer(record: AnyRecord): void {
    const { test_id } = this.own;
    const is_stored = this.isStored(record);
    const button = find(`fit_test_selection_button_${test_id}`);
    button?.setDisabled(is_stored);
    button?.toggleClass('horizontal_list_button_selected', is_stored);
    setShown(`fit_test_selected_circle${test_id}`, is_stored);
    const has_way_on = hasWayOn(this.element);
    button?.toggleClass('level_to_take', this.is_picked && !is_stored && !has_way_on);
    const is_answer = is_stored || (this.is_picked && has_way_on);
    this.rowElements[this.selectedPlace()]!.ariaSelected = String(is_answer);
  }
}

function showInstructions(record: AnyRecord): void {
  const level = record.data();
  const { id, name, img_url } = level;
  const { whole, header, body } = exerciseInstructions(level, name, { title: name, figure: 'video' });
  // A video that plays already isn't started anew.
  if (!playLevelVideo(id, img_url)) {
    find(`fitness_test_instructions_${id}`)?.setContent(
      markup`<div class="framed_card exercise-instructions">${whole}</div>`,
    );
    return;
  }
  replaceElement(`instructions_header_${id}`, header.text);
  replaceElement(`instructions_body_${id}`, body.text);
}

function replaceElement(id: string, text: string): void {
  const element = document.getElementById(id);
  if (element) element.outerHTML = text;
}
