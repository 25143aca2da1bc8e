import { beforeEach, expect, test, vi } from 'vitest';
import { bind } from '../app';
import { phone } from '../platform/phone';
import { Carousel, create, find, getNumpad, KeypadField, showAlert, viewport } from '../platform/screen';
import { onBackKeyDown } from './back_key';

const clickTrainingNav = vi.fn();
const loadWizard = vi.fn();
const exit = vi.spyOn(phone.app, 'exit').mockImplementation(() => {});

beforeEach(() => {
  vi.clearAllMocks();
  bind({ ui: { clickTrainingNav }, onboarding: { loadWizard }, account: { registerAccount: undefined } });
});

function addCarousel(id: string, pages: number, active: number): Carousel {
  const carousel = viewport.add(create(Carousel, { id, items: Array.from({ length: pages }, () => ({})) }));
  carousel.setActive(active, false);
  return carousel;
}

test('open dialogs go first and all at once, and nothing beneath them moves', () => {
  const closed = vi.fn();
  const training = addCarousel('training_carousel', 3, 2);
  showAlert('One', 'first', closed);
  showAlert('Two', 'second', closed);
  onBackKeyDown();
  expect(closed.mock.calls).toEqual([[''], ['']]);
  expect(training.activeIndex).toBe(2);
});

test('through the training screen, page by page, to the end of the app', () => {
  const training = addCarousel('training_carousel', 3, 2);
  onBackKeyDown();
  expect(training.activeIndex).toBe(1);
  onBackKeyDown();
  expect(training.activeIndex).toBe(0);
  expect(exit).not.toHaveBeenCalled();
  onBackKeyDown();
  expect(exit).toHaveBeenCalledOnce();
});

test('the topmost layer closes: keypad without confirming, settings page, settings', () => {
  addCarousel('training_carousel', 3, 1);
  viewport.add({ id: 'training_settings' });
  const settings = addCarousel('training_settings_contents', 2, 1);
  const action = vi.fn();
  const minutes = viewport.add(create(KeypadField, { listeners: { action } }));
  getNumpad().showBy(minutes);
  minutes.type('5');
  onBackKeyDown();
  expect([getNumpad().isHidden, minutes.getValue()]).toEqual([true, '5']);
  expect(action).not.toHaveBeenCalled();
  onBackKeyDown();
  expect(settings.activeIndex).toBe(0);
  expect(clickTrainingNav).not.toHaveBeenCalled();
  onBackKeyDown();
  expect(clickTrainingNav).toHaveBeenCalledOnce();
});

test('from the login screen back to the questionnaire, and from its first pane out of the app', () => {
  viewport.add({ id: 'register_tab', items: [{ id: 'login_container' }] });
  onBackKeyDown();
  expect([find('login_container'), loadWizard.mock.calls.length]).toEqual([undefined, 1]);
  const wizard = addCarousel('wizard_carousel', 3, 1);
  onBackKeyDown();
  expect(wizard.activeIndex).toBe(0);
  onBackKeyDown();
  expect(exit).toHaveBeenCalledOnce();
});
