import type { Content } from '../markup';
import './page_frame.css';
import { Component, type ComponentSettings } from './component';
import { showContent } from './content';
import { failureNote } from './later';

export interface PageFrameSettings extends ComponentSettings {
  title?: Content;
  /** Where the page comes from. */
  address?: string;
}

/** Rejects when there is no such page. What a server elsewhere says of it stays unknown. */
async function findPage(address: string): Promise<void> {
  const { status } = await fetch(address, { method: 'HEAD', mode: 'no-cors' });
  // Others may refuse this question alone.
  if (status === 404 || status >= 500) throw new Error(`${address}: ${status}`);
}

/** Shows a page of the coaching server, named by `title`, and says so when there is no reaching it. */
export class PageFrame extends Component {
  static override css = `${Component.css} q-waiting q-page-frame`;

  declare readonly settings: PageFrameSettings;

  override build(): void {
    super.build();
    this.on('tap', () => void this.load(), { within: '.q-again' });
    void this.load();
  }

  private async load(): Promise<void> {
    const { address = '', title } = this.settings;
    const frame = document.createElement('iframe');
    frame.title = String(title ?? '');
    // Without its origin it would count as foreign to its own server, whose headers may keep pictures from strangers. A
    // server at the app's own address could as well serve another app.
    frame.sandbox.add('allow-scripts', 'allow-forms', 'allow-same-origin');
    frame.src = address;
    const loaded = new Promise(resolve => frame.addEventListener('load', resolve));
    this.element.ariaBusy = 'true';
    this.element.replaceChildren(frame);
    try {
      // A frame tells of its end, but not whether it got the page or a word for a failure.
      await Promise.all([loaded, findPage(address)]);
      frame.classList.add('q-loaded');
    } catch {
      showContent(this.element, failureNote());
    }
    this.element.ariaBusy = null;
  }
}
