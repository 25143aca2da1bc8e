import { type Content, contentText } from '../markup';

type Action = (argument: string) => void;

const actions = new Map<string, Action>();

/** What a link in a text may call: `javascript:openTerms("terms")` runs the action of that name. */
export function defineTextLink(name: string, action: Action): void {
  actions.set(name, action);
}

/** Shows content in an element. A link that calls a function becomes a tap: no script runs from an address. */
export function showContent(element: HTMLElement, content: Content): void {
  element.innerHTML = contentText(content);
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
