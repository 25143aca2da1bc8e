/** What a rule catches and what happens then. */
export interface Rule {
  /** "workouts_record_mobile", "nutrition_*", "/Videos/*", or "*" for everything, the connection check included. */
  path: string;
  /** Decoded fields that must match. */
  when?: Record<string, string>;
  /** Leaves out the first so many matches. */
  skip?: number;
  /** Ends after so many; lasting when absent. */
  times?: number;
  /** Ends after so many milliseconds. */
  lasts?: number;
  /** Whether the write takes effect; by default only if the reply succeeds. */
  apply?: boolean;
  /** Milliseconds before the request takes effect, also when nobody waits for it any more. */
  carried_out_after?: number;
  /** Milliseconds before the reply. */
  delay?: number;
  /** Waits for a release; what is answered is made on arrival. */
  hold?: boolean;
  then?: { status?: number; body?: string } | 'silence' | 'cut';
}

export interface ActiveRule extends Rule {
  id: number;
  /** In ms since 1970. */
  end: number;
}

/** The rules in force, the newest first. */
export class Rules {
  private active: ActiveRule[] = [];
  private last_id = 0;

  add(rule: Rule): number {
    const { lasts = Number.POSITIVE_INFINITY } = rule;
    this.active.unshift({ ...rule, id: ++this.last_id, end: Date.now() + lasts });
    return this.last_id;
  }

  /** Ends one rule, or all of them without an id. */
  remove(id?: number): void {
    this.active = id === undefined ? [] : this.active.filter(rule => rule.id !== id);
  }

  /** The rule that a request meets; counts it. */
  meet(path: string, fields: Record<string, string>): ActiveRule | undefined {
    this.active = this.active.filter(({ end }) => end > Date.now());
    for (const rule of this.active) {
      if (!matchesPath(rule.path, path) || !matchesFields(rule.when, fields)) continue;
      if (rule.skip) {
        rule.skip--;
        continue;
      }
      if (rule.times !== undefined && --rule.times <= 0) this.remove(rule.id);
      return rule;
    }
    return undefined;
  }

  /** Whether a connection may be cut; what is held is cut by a reset. */
  get mayCut(): boolean {
    return this.active.some(rule => rule.then === 'cut' || rule.hold);
  }
}

/** Whether a path fits a pattern, in which "*" stands for any text. */
export function matchesPath(pattern: string, path: string): boolean {
  const parts = pattern.split('*').map(part => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`^${parts.join('.*')}$`).test(path);
}

function matchesFields(when: Record<string, string> = {}, fields: Record<string, string>): boolean {
  return Object.entries(when).every(([name, value]) => fields[name] === String(value));
}
