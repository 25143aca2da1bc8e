/** The forms in which the phone keeps single values. `Owner` is the folder or file, beneath src/, that writes it. */

import { formatYmd } from '../../platform/dates';
import { type Moment, moment } from '../../platform/moment';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';

/** When each value was last changed in this run. */
const changed_at = new Map<string, Moment>();

/** Whether a value was changed here after that moment. */
export function isChangedSince(key: string, { place }: Moment): boolean {
  return (changed_at.get(key)?.place ?? 0) > place;
}

class Stored<Owner extends string> {
  declare readonly owner: Owner;

  constructor(readonly key: string) {}

  forget(): void {
    removeStored(this.key);
    changed_at.set(this.key, moment());
  }

  protected write(text: string): void {
    writeStored(this.key, text);
    changed_at.set(this.key, moment());
  }
}

export class StoredText<Owner extends string> extends Stored<Owner> {
  get(): string | undefined {
    return readStored(this.key) ?? undefined;
  }

  set(value: string): void {
    this.write(value);
  }
}

export class StoredNumber<Owner extends string> extends Stored<Owner> {
  get(): number | undefined {
    const value = Number(readStored(this.key) ?? Number.NaN);
    // What is no number would spoil all that is counted on from it.
    return Number.isFinite(value) ? value : undefined;
  }

  set(value: number): void {
    this.write(String(value));
  }
}

/** A day as "Y-m-d", often the one on which something was done or shown. */
export class StoredDay<Owner extends string> extends StoredText<Owner> {
  isOf(day: string): boolean {
    return this.get() === day;
  }

  /** Whether it is the day of the calendar, whichever is viewed. */
  isToday(): boolean {
    return this.isOf(formatYmd(today()));
  }

  setToday(): void {
    this.set(formatYmd(today()));
  }
}

/** A day that a page has in view. Another tab of the browser has its own, which is stored under the same key. */
export class StoredDayOfPage<Owner extends string> extends StoredDay<Owner> {
  /** Null once the page has forgotten it. */
  private own: string | null | undefined;

  override get(): string | undefined {
    return this.own === undefined ? super.get() : (this.own ?? undefined);
  }

  override forget(): void {
    super.forget();
    this.own = null;
  }

  protected override write(day: string): void {
    super.write(day);
    this.own = day;
  }
}

/** Something that is on as long as anything is stored. */
export class StoredMark<Owner extends string> extends Stored<Owner> {
  constructor(
    key: string,
    private readonly on = 'YES',
  ) {
    super(key);
  }

  isOn(): boolean {
    return Boolean(readStored(this.key));
  }

  set(): void {
    this.write(this.on);
  }
}
