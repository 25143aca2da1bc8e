/** The numbers of a text of runs, each of which is a number or the first and last of a row: "1-18 20 43". */
export function idsIn(runs: string): number[] {
  return runs
    .trim()
    .split(/\s+/)
    .flatMap(run => {
      const [first, last = first] = run.split('-').map(Number);
      return Array.from({ length: last! - first! + 1 }, (_, place) => first! + place);
    });
}
