/**
 * Style classes of the page's body, which choose between presentations. They are a text that is only appended to,
 * so a class that two starts add stands there twice, and removing it takes both.
 */

/** Appends a class; an empty text appends nothing. */
export function addBodyClass(name: string | null | undefined): void {
  if (name) document.body.className += ` ${name}`;
}

/** Removes every occurrence of a class. */
export function removeBodyClass(name: string): void {
  const names = document.body.className.split(/\s+/);
  document.body.className = names.filter(other => other !== name).join(' ');
}
