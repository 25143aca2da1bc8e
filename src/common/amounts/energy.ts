/** Kilocalories as every screen writes them: whole, and as plain as the day's target, "1900 - 2100". */
export const energyNumber = (kcal: number): string => String(Math.round(kcal));
