import './long_list.css';
import { List, type ListSettings } from './list';
import type { Row } from './record_view';

export interface LongListSettings extends ListSettings {
  /** The height of every row, in px. */
  row_height?: number;
}

/**
 * A list of hundreds of rows, all `row_height` high. Every row is there, but what stands in it is made only when it
 * comes near the screen.
 */
export class LongList extends List {
  static override css = `${List.css} q-long-list`;

  declare readonly settings: LongListSettings;

  private observer!: IntersectionObserver;
  /** So many rows show at first: they are filled at once. */
  private at_once = 0;

  override build(): void {
    this.element.style.setProperty('--row-height', `${this.row_height}px`);
    super.build();
  }

  private get row_height(): number {
    return this.settings.row_height ?? 52;
  }

  override refresh(): void {
    // The phone's keypad leaves room for fewer.
    this.at_once = Math.ceil(innerHeight / this.row_height);
    this.observer?.disconnect();
    this.observer = new IntersectionObserver(entries => this.look(entries), {
      root: this.body,
      rootMargin: '150% 0px',
    });
    super.refresh();
  }

  protected override fillRow(row: Row, place: number): void {
    if (place < this.at_once) return super.fillRow(row, place);
    // Until then there is nothing to read.
    row.element.ariaHidden = 'true';
    this.observer.observe(row.element);
  }

  private look(entries: IntersectionObserverEntry[]): void {
    for (const { isIntersecting, target } of entries) {
      const row = isIntersecting && this.rows_of.get(target);
      if (!row) continue;
      this.observer.unobserve(target);
      target.ariaHidden = null;
      super.fillRow(row, this.rows.indexOf(row));
    }
  }

  protected override destroyInner(): void {
    this.observer.disconnect();
    super.destroyInner();
  }
}
