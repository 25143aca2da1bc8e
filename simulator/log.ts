import { matchesPath } from './rules';

/** One request as the server saw it. */
export interface LogEntry {
  n: number;
  arrived: number;
  replied?: number;
  method: string;
  path: string;
  fields: Record<string, string>;
  /** Fields that hold JSON, decoded. */
  json: Record<string, unknown>;
  /** Names that came more than once. */
  repeated: string[];
  account?: number;
  visitor?: string;
  /** The id of the rule that it met. */
  rule?: number;
  unknown?: true;
  outcome?: number | 'silent' | 'cut' | 'held';
}

export interface LogQuery {
  path?: string;
  /** Only entries after this number. */
  since?: number;
  /** Waits until so many match. */
  count?: number;
  /** Milliseconds to wait. */
  timeout?: number;
}

const secrets = ['Password', 'login_password', 'password_contents'];

/** What came in since the last reset. */
export class Log {
  private entries: LogEntry[] = [];
  private waiting = new Set<() => void>();
  private last = 0;

  add(entry: Omit<LogEntry, 'n'>): LogEntry {
    const fields = { ...entry.fields };
    for (const name of secrets) if (name in fields) fields[name] = '***';
    const added = { n: ++this.last, ...entry, fields };
    this.entries.push(added);
    return added;
  }

  /** Ends the waiting for an entry that is complete now. */
  notify(): void {
    for (const look of [...this.waiting]) look();
  }

  clear(): void {
    this.entries = [];
  }

  find({ path = '*', since = 0 }: LogQuery): LogEntry[] {
    return this.entries.filter(entry => entry.n > since && matchesPath(path, entry.path));
  }

  /** The matching entries once there are enough of them, else nothing after the time-out. */
  wait(query: LogQuery): Promise<LogEntry[] | undefined> {
    const { count = 0, timeout = 5000 } = query;
    return new Promise(resolve => {
      const look = () => {
        const found = this.find(query);
        if (found.length >= count) finish(found);
      };
      const timer = setTimeout(() => finish(undefined), timeout);
      const finish = (found: LogEntry[] | undefined) => {
        clearTimeout(timer);
        this.waiting.delete(look);
        resolve(found);
      };
      this.waiting.add(look);
      look();
    });
  }
}
