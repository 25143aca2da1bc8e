const told = new Set<string>();

/** Marks what isn't built yet: does nothing, says so once on the console, and is counted by `npm run check`. */
export function notBuilt(name: string): void {
  if (told.has(name)) return;
  told.add(name);
  // Later: at a start there are many, and they would hold up the first screen.
  setTimeout(() => console.info(`Not built yet: ${name}`), 2000);
}
