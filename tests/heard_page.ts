import type { CDPSession, Page } from 'playwright';
import { expect } from 'vitest';

/** What a screen reader comes to by one swipe. */
interface Stop {
  role: string;
  name: string;
  node: number;
  is_focused: boolean;
  is_disabled: boolean;
  /** In the row of the tabs, to which a reader jumps. */
  is_tab: boolean;
}

declare global {
  /** What a screen reader has said by itself since the last press. */
  var heard: string[];
}

const controls = /^(button|link|textbox|searchbox|checkbox|radio|option|heading|image|combobox|InputTime)$/;
/** Nobody goes further than this from where the last step has led, by swipes or by the tab key. */
const patience = 25;

async function readStops(session: CDPSession): Promise<Stop[]> {
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  const by_id = new Map(nodes.map(node => [node.nodeId, node]));
  const stops: Stop[] = [];
  const visit = (node = nodes[0]!, is_tab = false): void => {
    const [role, name] = [node.role?.value, node.name?.value ?? ''];
    const is = (state: string) => node.properties?.some(each => each.name === state && each.value.value);
    if (!node.ignored && (controls.test(role) || (role === 'StaticText' && name.trim()))) {
      const states = { is_focused: Boolean(is('focused')), is_disabled: Boolean(is('disabled')), is_tab };
      stops.push({ role, name, node: node.backendDOMNodeId!, ...states });
    } else for (const id of node.childIds ?? []) visit(by_id.get(id), is_tab || role === 'navigation');
  };
  visit();
  return stops;
}

/** Runs in the page: notes where the focus goes, what becomes of what has it, and what changes in live regions. */
function listen(): void {
  globalThis.heard = [];
  const live = '[aria-live], [role="status"], [role="alert"]';
  const nameOf = (element: Element) => element.ariaLabel ?? element.textContent.trim();
  addEventListener('focusin', ({ target }) => heard.push(nameOf(target as Element)));
  addEventListener('input', ({ target }) => {
    const { type, checked, value } = target as HTMLInputElement;
    heard.push(type === 'checkbox' ? (checked ? 'on' : 'off') : value);
  });
  const hearState = (element: Element) => {
    const { ariaPressed, ariaSelected, ariaCurrent } = element;
    const is_chosen = [ariaPressed, ariaSelected, ariaCurrent && 'true'].includes('true');
    if (is_chosen && element === document.activeElement) heard.push('chosen');
  };
  new MutationObserver(changes => {
    for (const { type, target, addedNodes } of changes) {
      if (type === 'attributes') hearState(target as Element);
      else if (target instanceof Element && target.closest(live))
        for (const node of addedNodes) heard.push(node.textContent!);
    }
  }).observe(document, {
    childList: true,
    subtree: true,
    attributeFilter: ['aria-pressed', 'aria-selected', 'aria-current'],
  });
}

/** Runs in the page, on what is wanted: the key that leads there from where the focus is. */
function keyTo(this: HTMLElement): string {
  const active = document.activeElement!;
  if (active === this) return 'there';
  if (!this.isConnected) return 'gone';
  const is_before = this.compareDocumentPosition(active) & Node.DOCUMENT_POSITION_FOLLOWING;
  if (this.closest('[role="listbox"], [role="toolbar"]')?.contains(active))
    return is_before ? 'ArrowUp' : 'ArrowDown';
  return is_before ? 'Shift+Tab' : 'Tab';
}

function click(this: HTMLElement): string {
  if (!this.isConnected) return 'gone';
  this.click();
  return 'there';
}

/** Runs in the page, on what a screen reader has come to. */
function takeFocus(this: HTMLElement): string {
  this.focus();
  return this.isConnected ? 'there' : 'gone';
}

/**
 * A page as a user has it who can't see it: what is wanted is found by role and name alone, and what has happened is what a
 * screen reader says by itself.
 */
export class HeardPage {
  private constructor(
    private readonly page: Page,
    private readonly session: CDPSession,
    private readonly way: 'ear' | 'keys',
  ) {}

  static async of(page: Page, way: 'ear' | 'keys'): Promise<HeardPage> {
    await page.addInitScript(listen);
    await page.evaluate(listen);
    return new HeardPage(page, await page.context().newCDPSession(page), way);
  }

  /** Goes to a control and presses it. */
  async press(role: string, name: string): Promise<void> {
    const node = await this.goTo(role, name);
    if (this.way === 'ear') {
      // It was drawn anew just now.
      if ((await this.call(node, click)) === 'gone') await this.press(role, name);
    } else await this.page.keyboard.press(role === 'checkbox' ? 'Space' : 'Enter');
  }

  async type(role: string, name: string, words: string): Promise<void> {
    await this.goTo(role, name);
    await this.page.keyboard.type(words);
  }

  /** Waits until that is said after the last press. */
  async hear(words: string): Promise<void> {
    const said = () => this.page.evaluate(() => heard.join('\n'));
    await expect.poll(said, { timeout: 10_000 }).toContain(words);
  }

  /** Waits until a screen reader would come to it, not far from where it is. A part of the name will do. */
  async find(role: string, name: string): Promise<Stop> {
    let stops: Stop[] = [];
    let found: Stop | undefined;
    const look = async () => {
      stops = await readStops(this.session);
      const offered = stops.filter(stop => stop.role === role && !stop.is_disabled);
      found = offered.find(stop => stop.name === name) ?? offered.find(stop => stop.name.includes(name));
      return found ? name : stops.map(stop => `${stop.role} ${stop.name}`);
    };
    await expect.poll(look, { timeout: 10_000 }).toBe(name);
    const swipes = stops.indexOf(found!) - stops.findIndex(stop => stop.is_focused);
    if (!found!.is_tab) expect(swipes, `swipes to ${name}`).toBeLessThan(patience);
    return found!;
  }

  /** Has the focus there, and forgets what was said on the way. */
  private async goTo(role: string, name: string): Promise<number> {
    const { node } = await this.find(role, name);
    for (let keys = 0; keys < patience; keys++) {
      const key = await this.call(node, this.way === 'ear' ? takeFocus : keyTo);
      // It was drawn anew just now.
      if (key === 'gone') return this.goTo(role, name);
      if (key !== 'there') await this.page.keyboard.press(key);
      else {
        await this.page.evaluate(() => heard.splice(0));
        return node;
      }
    }
    throw new Error(`No key leads to ${name}`);
  }

  /** Calls a function in the page on an element. */
  private async call(node: number, run: (this: HTMLElement) => string): Promise<string> {
    const { object } = await this.session.send('DOM.resolveNode', { backendNodeId: node });
    const called = { objectId: object.objectId!, functionDeclaration: `${run}`, returnByValue: true };
    const { result } = await this.session.send('Runtime.callFunctionOn', called);
    return result.value;
  }
}
