/** A food as the log shows it. */
export interface SeenFood {
  food_name: string;
  serving_number: number;
}

/** What a user has seen in the food logs of some days. */
export class SeenFoods {
  private readonly logs = new Map<string, string[]>();

  add(day: string, food: SeenFood): void {
    this.logs.set(day, [...this.ofDay(day), entryOf(food)]);
  }

  /** Of two foods that are the same it doesn't matter which one goes. */
  remove(day: string, food: SeenFood): void {
    const log = this.ofDay(day).slice();
    const place = log.indexOf(entryOf(food));
    if (place < 0) throw new Error(`The log of ${day} has shown ${entryOf(food)}, and should hold ${log}`);
    log.splice(place, 1);
    this.logs.set(day, log);
  }

  /** Where a day's log, as phone or server hold it, is not as the user saw it. */
  differences(day: string, held: readonly SeenFood[]): string[] {
    const seen = this.ofDay(day).toSorted().join(', ');
    const found = held.map(entryOf).sort().join(', ');
    return seen === found ? [] : [`foods of ${day}: seen ${seen}, held ${found}`];
  }

  private ofDay(day: string): readonly string[] {
    return this.logs.get(day) ?? [];
  }
}

function entryOf({ food_name, serving_number }: SeenFood): string {
  return `${Number(serving_number)} × ${food_name}`;
}
