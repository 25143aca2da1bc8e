/** Local storage for tests in plain Node, with the room of a phone's when told so. */
export class MemoryStorage implements Storage {
  private readonly values = new Map<string, string>();

  /** The greatest number of characters it takes, keys included. */
  room = Number.POSITIVE_INFINITY;

  /** How many more changes it takes in. An app that dies has made only some of its own. */
  changes_left = Number.POSITIVE_INFINITY;

  /** Hears of each change. */
  onChange: (key: string) => void = () => {};

  /** An empty one as the global `localStorage`. */
  static install(): MemoryStorage {
    const storage = new MemoryStorage();
    Object.defineProperty(globalThis, 'localStorage', { value: storage, configurable: true });
    return storage;
  }

  get length(): number {
    return this.values.size;
  }

  key(place: number): string | null {
    return [...this.values.keys()][place] ?? null;
  }

  /** The number of characters it holds. */
  get used(): number {
    return [...this.values].reduce((sum, [key, value]) => sum + key.length + value.length, 0);
  }

  getItem(key: string): string | null {
    return this.values.get(key) ?? null;
  }

  setItem(key: string, value: string): void {
    if (this.changes_left-- <= 0) return;
    const before = this.values.get(key);
    const grown = value.length - (before?.length ?? -key.length);
    if (this.room !== Number.POSITIVE_INFINITY && grown > 0 && this.used + grown > this.room)
      throw new DOMException('The quota has been exceeded', 'QuotaExceededError');
    this.values.set(key, value);
    this.onChange(key);
  }

  removeItem(key: string): void {
    if (this.changes_left-- <= 0) return;
    this.values.delete(key);
    this.onChange(key);
  }

  clear(): void {
    this.values.clear();
  }
}
