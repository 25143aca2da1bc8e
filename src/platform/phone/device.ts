const user_agent =
  'Mozilla/5.0 (Linux; Android 9; SM-S767VL Build/PPR1.180610.011; wv) AppleWebKit/537.36 (KHTML, like Gecko) ' +
  'Version/4.0 Chrome/85.0.4183.101 Mobile Safari/537.36';

/** What the app knows of the phone it runs on. The system is the same on every device. */
export const device = {
  system: 'Android',
  version: '9',
  model: 'SM-S767VL',

  /** Makes every script read the same system from the browser. The page's first step. */
  adoptIdentity(): void {
    Object.defineProperty(navigator, 'userAgent', { get: () => user_agent, configurable: true });
  },

  /** The language tag as the device reports it, such as "en-US" or "de". */
  get language_tag(): string {
    return navigator.language;
  },

  /** The time zone's name, such as "Europe/Berlin". */
  get time_zone_name(): string {
    // Some device languages have no formatter; this one always has.
    return new Intl.DateTimeFormat('en-US').resolvedOptions().timeZone;
  },

  /** Whether the window is wider than tall. Unlike its sizes this needs no layout, so the page can ask at once. */
  get is_wide(): boolean {
    return matchMedia('(orientation: landscape)').matches;
  },

  get width(): number {
    return window.innerWidth;
  },

  get height(): number {
    return window.innerHeight;
  },

  get pixel_ratio(): number {
    return window.devicePixelRatio;
  },
};
