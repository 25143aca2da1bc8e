/** An amount as a form shows it, short enough to be read off a label. */
export function shownAmount(amount: number): number {
  const decimals = amount >= 100 ? 0 : amount >= 10 ? 1 : amount >= 1 ? 2 : 3;
  return Number(amount.toFixed(decimals));
}

/** What the server gets for a field: the exact amount that it was filled with, unless the user typed another. */
export function sentAmount(typed: string, exact: number | undefined): string {
  return exact !== undefined && typed === String(shownAmount(exact)) ? String(exact) : typed;
}

/** A food's number out of the server's reply, undefined when the reply is something else. */
export function foodNumber(reply: string): number | undefined {
  return /^\s*[1-9]\d{0,14}\s*$/.test(reply) ? Number(reply) : undefined;
}
