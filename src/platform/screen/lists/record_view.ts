import type { DataRecord, Store } from '../../data';
import { findStore } from '../../data';
import type { Content } from '../../markup';
import { after } from '../../tasks';
import type { ComponentSettings } from '../component';
import { Container } from '../container';
import { showContent } from '../content';
import type { Items, RowTouch } from '../description';
import { reachedByKeyboard } from '../keyboard_focus';
import { beSeenLike, letBeSeen, letBeThere } from '../unseen';

// biome-ignore lint/suspicious/noExplicitAny: a list shows records of any type
export type AnyRecord = DataRecord<any>;
// biome-ignore lint/suspicious/noExplicitAny: see above
type AnyStore = Store<any>;

const tap_delay = 50;

export interface Row {
  record: AnyRecord;
  element: HTMLElement;
}

export interface RecordViewSettings extends ComponentSettings {
  store?: AnyStore | string;
  /** The markup of a record's row. */
  template?: (record: AnyRecord, place: number) => Content;
  /** Whether a row heads those after it, and can't be chosen itself. */
  isHeading?: (record: AnyRecord) => boolean;
  /** One row, several (each tap selects a row or ends its selection), or none. */
  selection?: 'one' | 'many' | 'none';
  /** A tap opens something or does it at once: each row is a button then, and a selected one is where the user is. */
  opens?: boolean;
  /** Stays where it is scrolled to when it draws its rows anew. */
  keep_scroll?: boolean;
  /** Draws nothing anew by itself when the store changes. */
  redraw_on_refresh_only?: boolean;
  /** Stands in place of the rows while there are none. What depends on the moment is asked for each time. */
  empty_text?: Content | (() => Content);
  /** Beside the rows: docked or laid over them. */
  items?: Items;
  /** Which way the rows run. */
  direction?: 'horizontal' | 'vertical';
  /** The way they run unless stated. */
  scroll?: 'vertical' | 'horizontal' | false;
}

/** Shows one row for each record of a store, in its order, and lets the user choose among them. */
export class RecordView extends Container {
  static override css = `${Container.css} q-records`;
  static override defaults: RecordViewSettings = { selection: 'one' };

  declare readonly settings: RecordViewSettings;

  protected rows: Row[] = [];
  /** The one row of a choice that the keyboard comes to; arrow keys lead on from there. */
  private entry: HTMLElement | undefined;
  /** Those that can be tapped, by their elements: all but headings. */
  protected readonly rows_of = new WeakMap<Element, Row>();
  private chosen: AnyRecord[] = [];
  /** Those that took the place of others when all were drawn last. */
  private other_rows: HTMLElement[] = [];
  private store: AnyStore | undefined;
  private unfollow: (() => void)[] = [];
  private has_scrolled = false;
  private is_touched = false;
  private missed_redraw = false;

  override build(): void {
    const { direction, scroll } = this.settings;
    super.build();
    this.body.classList.toggle('q-strip-rows', direction === 'horizontal');
    if (scroll === undefined) this.setScroll(direction ?? 'vertical');
    // Like a bar of tools it is one stop for the tab key, and arrows lead through its buttons.
    this.body.role = this.offers_choice ? (this.settings.opens ? 'toolbar' : 'listbox') : 'list';
    if (this.settings.selection === 'many') this.body.ariaMultiSelectable = 'true';
    this.body.addEventListener('scroll', () => {
      const { left, top } = this.scrollOffset;
      this.has_scrolled = left !== 0 || top !== 0;
    });
    this.element.addEventListener('pointerdown', event => this.touchRow(event));
    this.element.addEventListener('click', event => this.tapRow(event));
    this.element.addEventListener('keydown', event => this.takeKey(event));
    this.refresh();
  }

  /** Whether its rows take taps and keys themselves, and the chosen ones are marked. */
  protected get offers_choice(): boolean {
    return this.settings.selection !== 'none';
  }

  protected override get spokenElement(): HTMLElement {
    return this.body;
  }

  // Rows

  /** The row elements, in order. */
  get rowElements(): HTMLElement[] {
    return this.rows.map(row => row.element);
  }

  private get tappable(): Row[] {
    return this.rows.filter(({ element }) => this.rows_of.has(element));
  }

  /** The record that a row was drawn from. */
  recordAt(place: number): AnyRecord | undefined {
    return this.rows[place]?.record;
  }

  /** Draws all rows from the store as it is now. */
  refresh(): void {
    if (this.isDestroyed) return;
    this.fire('beforeredraw');
    this.missed_redraw = false;
    this.follow();
    // Asking where a list stands has it laid out at once, so one at its start isn't asked.
    const { left, top } = this.has_scrolled ? this.scrollOffset : { left: 0, top: 0 };
    const focused = this.placeOfKeyboard();
    const before = this.rows;
    this.rows = this.store?.records().map((record, place) => this.makeRow(record, place)) ?? [];
    this.chosen = this.chosen.filter(record => this.rows.some(row => row.record === record));
    this.body.replaceChildren(...this.arrange(this.rows));
    const drawn_anew = new Map<Element, Element>();
    this.other_rows = [];
    this.rows.slice(0, before.length).forEach((row, place) => {
      const former = before[place]!;
      if (isSameRow(row, former)) drawn_anew.set(former.element, row.element);
      else this.other_rows.push(row.element);
    });
    beSeenLike(drawn_anew);
    letBeThere(...this.other_rows);
    const reached = focused < 0 ? undefined : (this.rows[focused] ?? this.rows.at(-1));
    this.enterAt(reached ?? this.rows.find(({ record }) => this.isSelected(record)) ?? this.tappable[0]);
    reached?.element.focus();
    if (this.rows.length === 0) this.showEmptyText();
    if (left || top) this.scrollTo(this.settings.keep_scroll ? { left, top } : { left: 0, top: 0 });
    this.fire('redraw');
  }

  /** What it shows has come late and unasked: rows that took the place of others have to be seen first. */
  letNewRowsBeSeen(): void {
    letBeSeen(this.other_rows);
  }

  private followChange(draw: () => void): void {
    if (this.is_touched) this.missed_redraw = true;
    else draw();
  }

  override scrollTo(offset: { left?: number; top?: number }, animated?: boolean): void {
    // Scrolling has the rows laid out at once, so a list at its start is left alone.
    if (!this.has_scrolled && !offset.left && !offset.top) return;
    this.has_scrolled = true;
    super.scrollTo(offset, animated);
  }

  /** What goes into the body for these rows. */
  protected arrange(rows: readonly Row[]): HTMLElement[] {
    return rows.map(row => row.element);
  }

  private makeRow(record: AnyRecord, place: number): Row {
    const row = { record, element: document.createElement('div') };
    row.element.className = 'q-item';
    if (this.settings.isHeading?.(record)) row.element.role = 'none';
    else this.offer(row);
    this.fillRow(row, place);
    return row;
  }

  private offer(row: Row): void {
    row.element.role = this.offers_choice ? (this.settings.opens ? 'button' : 'option') : 'listitem';
    if (this.offers_choice) row.element.tabIndex = -1;
    this.rows_of.set(row.element, row);
    this.markRow(row);
  }

  protected fillRow(row: Row, place: number): void {
    showContent(row.element, this.settings.template?.(row.record, place) ?? '');
  }

  private showEmptyText(): void {
    const { empty_text } = this.settings;
    if (empty_text === undefined) return;
    const element = document.createElement('div');
    element.className = 'q-empty-text';
    showContent(element, typeof empty_text === 'function' ? empty_text() : empty_text);
    this.body.append(element);
  }

  // A store under the same id may have taken the place of the one followed until now.
  private follow(): void {
    const { store: wanted, redraw_on_refresh_only } = this.settings;
    const store = typeof wanted === 'string' ? findStore<object>(wanted) : wanted;
    if (store === this.store) return;
    this.leaveStore();
    this.store = store;
    if (!store || redraw_on_refresh_only) return;
    const redraw = () => this.followChange(() => this.refresh());
    this.unfollow = [
      store.on('add', redraw),
      store.on('remove', redraw),
      store.on('refresh', redraw),
      store.on('change', record => this.followChange(() => this.redrawRow(record))),
    ];
  }

  private leaveStore(): void {
    for (const end of this.unfollow) end();
    this.unfollow = [];
  }

  protected redrawRow(record: AnyRecord): void {
    const place = this.rows.findIndex(row => row.record === record);
    if (place >= 0) this.fillRow(this.rows[place]!, place);
  }

  protected override destroyInner(): void {
    this.leaveStore();
    super.destroyInner();
  }

  // Keys

  /** The row that the user has reached by keyboard, else -1. */
  private placeOfKeyboard(): number {
    const reached = reachedByKeyboard();
    return reached ? this.rows.findIndex(({ element }) => element === reached) : -1;
  }

  private enterAt(row: Row | undefined): void {
    if (!this.offers_choice || !row) return;
    if (this.entry) this.entry.tabIndex = -1;
    this.entry = row.element;
    this.entry.tabIndex = 0;
  }

  private takeKey(event: KeyboardEvent): void {
    const row = this.rows_of.get(event.target as Element);
    if (!row) return;
    const rows = this.tappable;
    const next = rows[placeAfterKey(event.key, rows.indexOf(row), rows.length)];
    if (next) {
      this.enterAt(next);
      next.element.focus();
    } else if (['Enter', ' '].includes(event.key)) this.tapRow(event);
    else return;
    // These keys would scroll.
    event.preventDefault();
  }

  // Taps

  private rowTouch(event: Event): RowTouch | undefined {
    const target = event.target as Element;
    const row = this.rows_of.get(target.closest('.q-item') ?? target);
    if (!row || this.isDisabled) return undefined;
    return { place: this.rows.indexOf(row), row: row.element, record: row.record, target, event };
  }

  private touchRow(event: Event): void {
    const touch = this.rowTouch(event);
    if (!touch) return;
    this.keepRowsUnderFinger();
    this.fire('rowtouch', touch);
  }

  /** A row that were drawn anew between touch and tap would never be tapped. */
  private keepRowsUnderFinger(): void {
    this.is_touched = true;
    const lifted = new AbortController();
    const lift = () => {
      lifted.abort();
      // The tap comes right after the finger has gone.
      after(tap_delay, () => this.endTouch());
    };
    for (const event of ['pointerup', 'pointercancel'])
      window.addEventListener(event, lift, { signal: lifted.signal });
  }

  private endTouch(): void {
    this.is_touched = false;
    if (this.missed_redraw) this.refresh();
  }

  private tapRow(event: Event): void {
    const touch = this.rowTouch(event);
    if (touch) this.takeTap(touch);
    this.endTouch();
  }

  private takeTap(touch: RowTouch): void {
    if (!this.fire('rowtap', touch)) return;
    const { record } = touch;
    const { selection } = this.settings;
    if (selection === 'many' && this.isSelected(record)) this.deselect(record);
    else if (selection !== 'none') this.select(record);
  }

  // Selection

  /** The selected records, in the order of their selection. */
  get selected(): readonly AnyRecord[] {
    return this.chosen;
  }

  isSelected(record: AnyRecord): boolean {
    return this.chosen.includes(record);
  }

  /** Selects a record or the row at a place, unless a `beforeselect` listener answers false. */
  select(which: AnyRecord | number): void {
    const record = typeof which === 'number' ? this.recordAt(which) : which;
    if (!record || this.isSelected(record) || !this.fire('beforeselect', record)) return;
    this.choose(this.settings.selection === 'many' ? [...this.chosen, record] : [record]);
    this.fire('select', record);
  }

  /** Ends the selection of one record, or of all. */
  deselect(record?: AnyRecord): void {
    this.choose(record ? this.chosen.filter(other => other !== record) : []);
  }

  private choose(records: AnyRecord[]): void {
    const before = this.chosen;
    this.chosen = records;
    for (const row of this.tappable) this.markRow(row);
    if (records.length > 0) this.enterAt(this.rows.find(({ record }) => record === records.at(-1)));
    for (const gone of before) if (!this.isSelected(gone)) this.fire('deselect', gone);
  }

  private markRow({ element, record }: Row): void {
    const selected = this.isSelected(record);
    element.classList.toggle('q-selected', selected);
    if (this.settings.opens) element.ariaCurrent = selected ? 'true' : null;
    else if (this.offers_choice) element.ariaSelected = String(selected);
  }
}

/** Whether two rows are about the same thing, or look as if they were. */
function isSameRow(one: Row, other: Row): boolean {
  const words = one.element.textContent;
  return one.record.id === other.record.id || (words !== '' && words === other.element.textContent);
}

/** Which of `count` rows a key leads to from the one at a place; -1 for keys that lead nowhere. */
function placeAfterKey(key: string, place: number, count: number): number {
  if (key === 'ArrowDown' || key === 'ArrowRight') return place + 1;
  if (key === 'ArrowUp' || key === 'ArrowLeft') return place - 1;
  if (key === 'Home') return 0;
  return key === 'End' ? count - 1 : -1;
}
