const told = new Set<string>();

/** Marks what isn't built yet: does nothing, says so once on the console, and is counted by `npm run check`. */
export function notBuilt(name: string): void {
  if (told.has(name)) return;
  told.add(name);
  console.info(`Not built yet: ${name}`);
}
