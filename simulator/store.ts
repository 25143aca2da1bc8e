import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { givePast } from './past';
import { freshWorld, type World } from './world';

/** The file that a world outlives a restart in. */
export class WorldFile {
  private timer: NodeJS.Timeout | undefined;

  constructor(
    private readonly file: string | undefined,
    private readonly world: () => World,
  ) {}

  /** The stored world, or a fresh one when there is none that can be read. */
  load(now: Date): World {
    if (!this.file) return this.fresh(now);
    try {
      return { ...this.empty(now), ...JSON.parse(readFileSync(this.file, 'utf8')) };
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException;
      if (code !== 'ENOENT') console.warn(`The coaching server starts afresh: ${this.file}: ${message}`);
      return this.fresh(now);
    }
  }

  /** A world to begin with. One that a person will use has a past to look back on. */
  fresh(now: Date): World {
    const world = this.empty(now);
    if (this.file) givePast(world, world.accounts[0]!, now);
    return world;
  }

  /** Only people are offered tests that nobody has named. */
  private empty(now: Date): World {
    return { ...freshWorld(now), tests_before_workout: this.file ? 2 : 0 };
  }

  /** Writes the world soon, once for many changes. */
  changed(): void {
    if (this.file) this.timer ??= setTimeout(() => this.save(), 500);
  }

  /** Writes at once what still waits. */
  save(): void {
    if (!this.file || !this.timer) return;
    clearTimeout(this.timer);
    this.timer = undefined;
    mkdirSync(dirname(this.file), { recursive: true });
    // Another server may be started in the same folder.
    const unfinished = `${this.file}.${process.pid}`;
    writeFileSync(unfinished, JSON.stringify(this.world()));
    renameSync(unfinished, this.file);
  }
}
