import { pluginsPresent } from './layer';
import { for_tests, noteCall } from './test_driver';

/** The phone's plug-ins. Until they are present most other members ignore their calls. */
export const plugins = {
  /** True once the plug-ins are there. */
  present: pluginsPresent,

  /** Loads the plug-ins' script again. They may come some time after `ok`. */
  load(ok?: () => void): void {
    if (for_tests) noteCall('plugins.load', []);
    document.getElementById('jslibrary_native')?.remove();
    const script = document.createElement('script');
    script.id = 'jslibrary_native';
    script.src = 'plugins.js';
    script.onload = script.onerror = () => ok?.();
    document.head.append(script);
  },
};
