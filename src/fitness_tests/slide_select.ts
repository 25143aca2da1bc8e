import { QVApp } from '../app';
import { exerciseInstructions, playLevelVideo } from '../common/exercises/exercise_instructions';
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

  /** On its way to what was chosen: nothing that passes the window meanwhile is. */
  private is_gliding = false;

  override build(): void {
    super.build();
    const endGlide = () => {
      this.is_gliding = false;
    };
    for (const event of ['pointerdown', 'wheel', 'keydown'] as const) {
      this.element.addEventListener(event, endGlide, { passive: true });
    }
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
    this.select(place);
    this.markStored(this.rows[place]!.record);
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
    this.markStored(record);
  }

  /** The first level stands in the window until the strip is moved. */
  private windowStart(): number {
    return Number.parseFloat(getComputedStyle(this.query('.q-body')!).paddingLeft);
  }

  private selectedPlace(): number {
    return this.rows.findIndex(({ record }) => this.isSelected(record));
  }

  /** The level that the user has taken is ringed, and can't be taken again. Any other one is only looked at. */
  private markStored(record: AnyRecord): void {
    const { test_id } = this.own;
    const is_stored =
      Number(QVApp.preferences.preferenceText(String(test_id)) ?? -1) === Number(record.get('value'));
    const button = find(`fit_test_selection_button_${test_id}`);
    button?.setDisabled(is_stored);
    button?.toggleClass('horizontal_list_button_selected', is_stored);
    setShown(`fit_test_selected_circle${test_id}`, is_stored);
    this.rowElements[this.selectedPlace()]!.ariaSelected = String(is_stored);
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
