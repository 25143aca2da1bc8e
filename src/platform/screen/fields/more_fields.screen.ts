import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { finger } from '../../../../tests/screen_finger';
import { setNumberLocale } from '../../numbers';
import { type Carousel, type Container, create, viewport } from '../index';
import { NumberField } from './number_field';
import { DropDownField, dropDown, TimeField } from './pickers';
import { SearchField } from './search_field';
import { SegmentedButton } from './segmented_button';
import { Slider } from './slider';

afterEach(() => setNumberLocale('en-EN'));

test('a slider in a carousel keeps its drag, and tells its change once, at rest', async () => {
  const [drag, change] = [vi.fn(), vi.fn()];
  const slider = create(Slider, { value: 50, listeners: { drag, change } });
  const pages = viewport.add({ type: 'carousel', height: 200, items: [slider, {}] }) as Carousel;
  const input = slider.query('input')!;
  await finger.touch(input);
  await finger.move(-60);
  await finger.move(-60);
  expect([pages.dragging, change.mock.calls.length]).toEqual([false, 0]);
  await finger.lift();
  expect(pages.activeIndex).toBe(0);
  expect(drag.mock.calls.length).toBeGreaterThan(1);
  expect(change.mock.calls).toEqual([[slider, slider.getValue(), 50]]);
  expect(slider.getValue()).toBeLessThan(30);

  slider.setValue(85.6);
  expect([slider.getValue(), change.mock.calls.length]).toEqual([86, 1]);
  input.focus();
  change.mockClear();
  await userEvent.keyboard('{ArrowRight}');
  expect(change).toHaveBeenCalledOnce();
});

test('a finger that scrolls past a slider leaves it, a short move goes a short way, and a tap to its place', async () => {
  const slider = create(Slider, { value: 30 });
  viewport.add({ scroll: 'vertical', height: 300, items: [slider, { height: 900 }] });
  const seen: number[] = [];
  slider.on('drag', () => seen.push(slider.getValue()));
  const line = slider.query('input')!;
  await finger.touch(line, 0.8);
  await finger.move(-10, -150, 8);
  await finger.lift();
  expect([line.getBoundingClientRect().top < -50, seen]).toEqual([true, []]);

  line.scrollIntoView();
  await finger.touch(line, 0.32);
  await finger.move(14, 0, 7);
  await finger.lift();
  expect(slider.getValue()).toBeGreaterThan(30);
  expect(slider.getValue()).toBeLessThan(33);

  await finger.touch(line, 0.8);
  // However long the finger rests there: no click follows then.
  await new Promise(rest => setTimeout(rest, 700));
  await finger.lift();
  expect(slider.getValue()).toBeCloseTo(82, -1);
});

test('a segmented button tells the released tab, then the pressed one, and nothing else', async () => {
  const told: unknown[] = [];
  const tabs = create(SegmentedButton, {
    items: [
      { type: 'button', id: 'recs', text: 'Tips', pressed: true },
      { type: 'button', id: 'train', text: 'Training' },
      { type: 'button', id: 'steps' },
    ],
    listeners: { toggle: (_, tab, is_pressed) => void told.push([tab.id, is_pressed]) },
  });
  viewport.add(tabs);
  const [recs, train, steps] = tabs.pages;
  train!.element.click();
  train!.element.click();
  tabs.press(steps);
  expect(told).toEqual([
    ['recs', false],
    ['train', true],
  ]);
  expect(tabs.pages.map(tab => tab.element.ariaPressed)).toEqual(['false', 'false', 'true']);

  // A listener that takes the change back at once hears of no pressed tab.
  tabs.on('toggle', () => tabs.press(recs));
  told.length = 0;
  train!.element.click();
  expect([told, tabs.pressed]).toEqual([[['steps', false]], recs]);
});

test('a search field answers every key and text that comes without keys, but not its clear button', async () => {
  const [keyup, change] = [vi.fn(), vi.fn()];
  const field = create(SearchField, { placeholder: 'Search', listeners: { keyup, change } });
  viewport.add(field);
  const input = field.query('input')!;
  input.focus();
  await userEvent.keyboard('ab{ArrowLeft}');
  expect(keyup).toHaveBeenCalledTimes(3);
  // Dictated
  document.execCommand('insertText', false, 'c');
  expect([keyup.mock.calls.length, field.getValue()]).toEqual([4, 'acb']);
  expect(change).not.toHaveBeenCalled();
  await userEvent.click(field.query('.q-clear')!);
  expect([keyup.mock.calls.length, field.getValue(), document.activeElement]).toEqual([4, '', input]);
});

test('a number field shows the sign of the locale and gives a point', async () => {
  setNumberLocale('de-DE');
  const change = vi.fn();
  const field = create(NumberField, { value: 2.5, listeners: { change } });
  viewport.add(field);
  const input = field.query<HTMLInputElement>('input')!;
  expect([input.value, field.getValue()]).toEqual(['2,5', '2.5']);
  input.focus();
  await userEvent.keyboard('{End}.x7');
  expect(input.value).toBe('2,57');
  field.blur();
  expect(change.mock.calls).toEqual([[field, '2.57', '2.5']]);
});

test('a drop-down and a time tell only the choice of the user, and have an id of their own', async () => {
  const change = vi.fn();
  const options = [
    { value: 'none', text: 'No cardio' },
    { value: 'HIIT', text: 'Intervals <hard>' },
  ];
  const form = viewport.add({
    type: 'form',
    item_defaults: { listeners: { change } },
    items: [
      { type: DropDownField, name: 'cardio', options, value: 'HIIT' },
      { type: TimeField, name: 'at', value: '09:00', input_id: 'reminder_time' },
      { content: dropDown({ id: 'monday', options, value: 'HIIT' }) },
    ],
  }) as Container;
  const [day, time] = form.items as [DropDownField, TimeField];
  expect([day.getValue(), time.getValue()]).toEqual(['HIIT', '09:00']);
  expect((document.getElementById('monday') as HTMLSelectElement).selectedOptions[0]!.text).toBe(
    'Intervals <hard>',
  );
  time.setValue('10:30');
  expect((document.getElementById('reminder_time') as HTMLInputElement).value).toBe('10:30');
  expect(change).not.toHaveBeenCalled();
  await userEvent.selectOptions(day.query('select')!, 'none');
  expect(change.mock.calls).toEqual([[day, 'none', 'HIIT']]);
});
