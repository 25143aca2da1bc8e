import { type Markup, markup, richText } from '../markup';
import { isMissingFile, restartForFiles, whenLineIsBack } from '../missing_files';
import { after } from '../tasks';
import { Component } from './component';
import type { ContainerSettings } from './container';
import { merge } from './create';
import type { Description, Items, LaterDescription, Load, Settings } from './description';
import { layersChanged } from './layers';

/**
 * Describes a component whose code is imported when the component is made. Until then its place is kept, under the
 * given id; `min_height` counts for that time alone, all other settings for what comes too. The place of a whole sheet
 * is `{ laid_over: true, full_screen: true }`.
 */
export function later(load: Load, settings: Omit<LaterSettings, 'load'> = {}): LaterDescription {
  return { ...settings, type: 'later', load };
}

type LaterPanes<Code, Name extends keyof Code> = {
  readonly [Pane in Name]: Code[Pane] extends (...given: infer Given) => unknown
    ? (...given: Given) => LaterDescription
    : never;
};

/**
 * The functions that describe panes in a file to be imported later, each with the id of its pane:
 * `laterPanes(() => import('./equipment_pane'), { equipmentPane: 'gym' })`.
 */
export function laterPanes<Code, Name extends keyof Code & string>(
  load: () => Promise<Code>,
  ids: Readonly<Record<Name, string>>,
): LaterPanes<Code, Name> {
  const loadAll = load as () => Promise<Record<string, (...given: unknown[]) => Description>>;
  const panes = Object.entries<string>(ids).map(([name, id]) => [
    name,
    (...given: unknown[]) => later(() => loadAll().then(code => code[name]!(...given)), { id }),
  ]);
  return Object.fromEntries(panes);
}

/** What comes within so many ms needs no outline, whose picture would hold it up. */
const unnoticed = 100;

let loadCompanion: () => Promise<void> = async () => {};

/** Names what must be there before anything that comes later, so that all of it can use it without waiting. */
export function loadBeforeLater(load: () => Promise<void>): void {
  loadCompanion = load;
}

export interface LaterSettings extends ContainerSettings {
  /** Brings what stands here once its code is there; see `later`. */
  load?: Load;
  /** Nothing at all is fetched before that, for what no one waits for yet. */
  waits_for?: () => Promise<unknown>;
  /** What is known of it, to be seen until then. */
  outline?: Markup;
}

/** Thrown by code that waits for the server's reply in vain: no fault of the app's, and not reported as one. */
export class NoReply extends Error {}

/** Keeps a place free, shows that something is on its way there, and gives way to it. */
export class Later extends Component {
  static override css = `${Component.css} q-waiting`;

  declare readonly settings: LaterSettings;
  private has_failed = false;
  private lacks_file = false;

  constructor(private readonly given: Settings) {
    // Its listeners are to hear of what comes, and not of its stand-in.
    super({ ...given, listeners: undefined });
  }

  override build(): void {
    super.build();
    this.on('tap', () => void this.tryAgain(), { within: '.q-again' });
    this.on('tap', () => this.hide(), { within: '.q-leave' });
    void this.load();
  }

  /** Asks again for what couldn't be had, since it can be now. */
  retry(): void {
    if (this.has_failed) void this.load();
  }

  private async tryAgain(): Promise<void> {
    const lacked_file = this.lacks_file;
    await this.load();
    if (lacked_file && this.lacks_file && !this.isDestroyed) await restartForFiles();
  }

  private async load(): Promise<void> {
    this.has_failed = this.lacks_file = false;
    this.setContent(markup`${this.given.outline}${this.given.laid_over && leaveButton()}`);
    this.element.ariaBusy = 'true';
    this.element.style.setProperty('--awaited-card', 'none');
    after(unnoticed, () => this.element.style.removeProperty('--awaited-card'));
    try {
      if (this.given.waits_for) await this.given.waits_for();
      await loadCompanion();
      this.giveWay(await this.given.load!());
    } catch (error) {
      this.lacks_file = isMissingFile(error);
      // Without a connection it is no fault either that a file can't be had.
      if (!(error instanceof NoReply) && (navigator.onLine || this.isDestroyed)) reportError(error);
      if (!this.isDestroyed) this.showFailure();
    }
  }

  private showFailure(): void {
    this.has_failed = true;
    this.element.ariaBusy = null;
    this.setContent(markup`${failureNote()}${this.given.laid_over && leaveButton()}`);
    void whenLineIsBack().then(() => {
      if (!this.isDestroyed) this.retry();
    });
  }

  private giveWay(content: Description | Items): void {
    const { parent, isHidden, given } = this;
    if (!parent) return;
    const coming: Settings = isList(content) ? { items: content } : content;
    const {
      type: _type,
      load: _load,
      waits_for: _wait,
      outline: _outline,
      min_height: _room,
      ...kept
    } = given;
    const made = parent.exchange(this, {
      ...merge(coming, { ...kept, own: this.own, cls: this.classes.join(' ') || undefined }),
      id: coming.id ?? this.id,
      hidden: isHidden || (given.hidden ?? coming.hidden),
    });
    if (given.hidden && !isHidden) made.show();
    layersChanged(made);
  }

  /** At once: what comes in the middle of a slide would be back on the screen. */
  override hide(): void {
    super.hide(false);
    // A user who closes what was to lie over the screen doesn't want it any more.
    if (this.given.laid_over) this.destroy();
  }
}

/** The way back from what lies over a whole screen. */
function leaveButton(): Markup {
  return markup`<button type="button" class="q-button q-leave"><span class="q-button-text">${richText('buttons_close')}</span></button>`;
}

/** Says that something can't be had; its button, of class `q-again`, is for another try. */
export function failureNote(): Markup {
  const reason = navigator.onLine ? 'dialogs_body_text_basic_error' : 'dialogs_no_internet_connection';
  return markup`<p role="alert">${richText(reason)}</p>
    <button type="button" class="q-button q-again"><span class="q-button-text">${richText('buttons_reload')}</span></button>`;
}

function isList(content: Description | Items): content is Items {
  return Array.isArray(content);
}
