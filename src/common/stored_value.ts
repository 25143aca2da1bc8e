/** The forms in which the phone keeps single values. `Owner` is the folder or file, beneath src/, that writes it. */

import { formatYmd } from '../platform/dates';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { today } from '../platform/tasks';

class Stored<Owner extends string> {
  declare readonly owner: Owner;

  constructor(readonly key: string) {}

  forget(): void {
    removeStored(this.key);
  }
}

export class StoredText<Owner extends string> extends Stored<Owner> {
  get(): string | undefined {
    return readStored(this.key) ?? undefined;
  }

  set(value: string): void {
    writeStored(this.key, value);
  }
}

export class StoredNumber<Owner extends string> extends Stored<Owner> {
  get(): number | undefined {
    const text = readStored(this.key);
    return text === null ? undefined : Number(text);
  }

  set(value: number): void {
    writeStored(this.key, String(value));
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
    writeStored(this.key, this.on);
  }
}
