/**
 * Amounts as whole numbers that add up to what their sum is rounded to: rounded one by one they may not. Those that would
 * lose most are rounded up.
 */
export function wholeParts(amounts: readonly number[]): number[] {
  const sum = amounts.reduce((all, amount) => all + amount, 0);
  const whole = amounts.map(Math.floor);
  const missing = Math.round(sum) - whole.reduce((all, amount) => all + amount, 0);
  const places = amounts.map((_, place) => place);
  const lossAt = (place: number) => amounts[place]! - whole[place]!;
  for (const place of places.sort((a, b) => lossAt(b) - lossAt(a)).slice(0, missing)) whole[place]! += 1;
  return whole;
}
