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
    // It needs its own server, and nothing of the app: a page from the app's own address could reach it.
    frame.sandbox.add('allow-scripts', 'allow-forms');
    if (new URL(address, location.href).origin !== location.origin) frame.sandbox.add('allow-same-origin');
    frame.src = address;
    const loaded = new Promise(resolve => frame.addEventListener('load', resolve));
    this.element.ariaBusy = 'true';
    this.element.replaceChildren(frame);
    try {
      // A frame tells of its end, but not whether it got the page or the browser's own word for a failure.
      await Promise.all([loaded, fetch(address, { method: 'HEAD', mode: 'no-cors' })]);
      frame.classList.add('q-loaded');
    } catch {
      showContent(this.element, failureNote());
    }
    this.element.ariaBusy = null;
  }
}
