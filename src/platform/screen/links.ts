type Action = (argument: string) => void;

const actions = new Map<string, Action>();

/** What a link in a text may call: `javascript:loadTermsPrivacy("terms")` runs the action of that name. */
export function defineTextLink(name: string, action: Action): void {
  actions.set(name, action);
}

/** Turns links that call a function into taps. No script ever runs from an address. */
export function activateTextLinks(element: HTMLElement): void {
  for (const link of element.querySelectorAll<HTMLAnchorElement>('a[href^="javascript:" i]')) {
    const [, name = '', argument = ''] =
      /^javascript:\s*(\w+)\(\W*(\w*)/i.exec(link.getAttribute('href')!) ?? [];
    link.href = '#';
    link.addEventListener('click', event => {
      event.preventDefault();
      actions.get(name)?.(argument);
    });
  }
}
