/** Marks the page's body with style classes, which choose between presentations; stored ones may be none or several. */
export function addBodyClass(names: string | null | undefined): void {
  const given = names?.split(/\s+/).filter(Boolean) ?? [];
  document.body.classList.add(...given);
}
