/** Ends a build with a setting that can't be right, and says which one: the app would start all the same, and be another. */
import type { Plugin } from 'vite';
import { editions } from '../src/common/device/editions';

/** Where both the app and the server are on one's own machine, it does without a certificate. */
const is_safe = /^(https:\/\/[^/]|http:\/\/localhost\b)/;

const address = (value: string) => (is_safe.test(value) ? '' : 'must begin with https://');
const server = (value: string) => address(value) || (value.endsWith('/') ? 'must not end with a slash' : '');
const edition = (value: string) =>
  value in editions ? '' : `is none of ${Object.keys(editions).filter(Boolean).join(', ')}`;
const anything = () => '';

/** What is wrong with the value of each setting, if anything. */
const faults: Record<keyof ImportMetaEnv & `VITE_${string}`, (value: string) => string> = {
  VITE_COACHING_SERVER: server,
  VITE_MEDIA_SERVER: server,
  VITE_WEB_ADDRESS: address,
  VITE_EDITION: edition,
  VITE_GOOGLE_CLIENT_ID: anything,
  VITE_SIMULATED_GOOGLE: anything,
};

/** Vite has settings of its own that begin in the same way. */
const is_own = /^VITE_(?!CONFIG_)/;

function faultOfSetting(name: string, value: string): string {
  if (!is_own.test(name) || value === '') return '';
  const faultOf = Object.entries(faults).find(([known]) => known === name)?.[1];
  if (!faultOf) return `${name} is no setting: there are ${Object.keys(faults).join(', ')}`;
  const fault = faultOf(value);
  return fault && `${name}=${value} ${fault}`;
}

export function buildSettings(): Plugin {
  return {
    name: 'build-settings',
    configResolved({ env }) {
      const found = Object.entries(env).map(([name, value]) => faultOfSetting(name, String(value)));
      if (found.some(Boolean)) throw new Error(found.filter(Boolean).join('\n'));
    },
  };
}
