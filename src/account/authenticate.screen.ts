import { expect, test, vi } from 'vitest';
import { bind } from '../app';
import { setKnown } from '../common/device';
import { Button, Container, defineClass, find, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { loadLogin } from './authenticate_screen';

test('a second tap on the way to the login changes nothing, and an address once typed is kept', () => {
  stopClock();
  defineClass(Button, 'QVApp.button.Circle', 'button.circle');
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  bind({ net: { storeSQMData: vi.fn() } });
  setKnown({ app_horizontal_version: 'nutrition' });
  const typed = { type: 'emailfield', id: 'form_email', value: 'ann@example.org' };
  viewport.add({
    id: 'register_tab',
    items: [
      { type: 'container', id: 'wizard_questions_carousel', docked: 'top' },
      { type: 'carousel', id: 'wizard_carousel', items: [{ id: 'intro_pane', items: [typed] }] },
    ],
  });
  loadLogin();
  loadLogin();
  moveClock(1000);
  expect(find('login_container')!.query<HTMLInputElement>('#form_email input')!.value).toBe(
    'ann@example.org',
  );
  expect(find('wizard_questions_carousel', Container)!.items).toHaveLength(1);
});
