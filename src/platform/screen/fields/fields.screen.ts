/*
 * Drives fields, the keypad and the floating panel on a real browser page, because focus, hit
 * testing, layout and motion decide most of the results. Components are added to the viewport,
 * then worked through real input, scripted clicks or their own methods, and judged by the events
 * they fire, their values and where they stand. The keypad is one shared component that
 * `theKeypad()` finds or makes, so what a test leaves open or typed concerns that same object.
 * Number locale and window size are shared as well, so tests that change them set them again.
 * Expectations that depend on painting or motion are polled.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { page as browser, userEvent } from 'vitest/browser';
import { markup } from '../../markup';
import { setNumberLocale } from '../../numbers';
import { CheckBox, RadioField, ToggleField } from '../fields/check_box';
import { NumberField } from '../fields/number_field';
import { EmailField, PasswordField, TextArea, TextField } from '../fields/text_field';
import { FloatingPanel } from '../floating_panel';
import {
  create,
  type Field,
  type Form,
  find,
  KeypadField,
  livingCount,
  openBoxes,
  showAlert,
  theKeypad,
  viewport,
} from '../index';

/**
 * Presses keys by their visible text, so it reaches the digits and the decimal sign but not the
 * erase and confirm keys, which hold only a picture. `click()` sends no `mousedown`, so the
 * keypad's `keepFocus` plays no part here. A name without a key throws.
 */
const keys = (...names: string[]) => {
  for (const name of names) {
    const key = theKeypad().items.find(item => item.element.textContent === name)!;
    key.element.click();
  }
};

test.each([
  { type: TextField, value: 'a', by_code: 'b', fires: false },
  { type: EmailField, value: 'a@b.de', by_code: 'c@d.de', fires: false },
  { type: PasswordField, value: 'a', by_code: 'b', fires: false },
  { type: TextArea, value: 'a', by_code: 'b', fires: false },
  { type: 'numpadfield', value: '1', by_code: '2', fires: false },
  { type: CheckBox, value: false, by_code: true, fires: true },
  { type: ToggleField, value: 0, by_code: 1, fires: true },
  { type: RadioField, value: false, by_code: true, fires: true },
] as const)('$type: a value set by code fires change: $fires', async ({ type, value, by_code, fires }) => {
  const change = vi.fn();
  const field = viewport.add({ type, value, listeners: { change } }) as Field<unknown>;
  expect(field.getValue()).toBe(value);
  field.setValue(by_code);
  // Going in and out of the field gives it the occasion to commit. A text type that had failed to
  // note the value set by code would tell it here as a change.
  field.focus();
  field.blur();
  expect(field.getValue()).toBe(by_code);
  // Listeners get the field, the new value and the one before. For the toggle that is one call
  // with the field, 1 and 0.
  expect(change.mock.calls).toEqual(fires ? [[field, by_code, value]] : []);
});

test('a text field tells a different entry once, when enter or the loss of focus commits it', async () => {
  const told: unknown[] = [];
  const field = viewport.add({
    type: TextField,
    value: 'Ann',
    listeners: {
      // Reading the field inside the listener shows that the new value is already in place when
      // `change` fires.
      change: (at: Field, value, before) => told.push([at.getValue(), value, before]),
      action: () => told.push('action'),
    },
  }) as Field;
  const input = field.query('input')!;
  await userEvent.fill(input, 'Bob');
  expect(told).toEqual([]);
  await userEvent.keyboard('{Enter}');
  field.blur();
  // Enter tells the change first and the action second. The blur that follows adds nothing, since
  // 'Bob' is by then the value that listeners know of.
  expect(told).toEqual([['Bob', 'Bob', 'Ann'], 'action']);
  await userEvent.fill(input, 'Cleo');
  await userEvent.fill(input, 'Bob');
  // The entry went from 'Bob' to 'Cleo' and back without a commit between, so at the blur it
  // equals the last told value and the list stays at two.
  field.blur();
  expect(told).toHaveLength(2);
});

test.each([
  ['a line of text', TextField],
  ['a number from the keypad', KeypadField],
])('%s: enter leaves the message box open that it brings', async (_, type) => {
  // The listener opens the box in the course of the Enter press, so that same press must not go on
  // to close it.
  const field = viewport.add({
    type,
    listeners: { action: () => showAlert('No connection', '') },
  }) as Field;
  field.focus();
  await userEvent.keyboard('{Enter}');
  expect(openBoxes()).toHaveLength(1);
  openBoxes()[0]!.close('ok');
});

test.each([
  ['tick', CheckBox],
  ['switch', ToggleField],
  ['choice', RadioField],
])('by keyboard the focus shows on a %s that is set', async (_, type) => {
  const field = viewport.add({ type, name: 'set' }).element.querySelector('input')!;
  // Set on the page's input directly, which changes the look without going through `setValue`.
  field.checked = true;
  const lookOf = () => {
    const { borderColor, boxShadow, outline } = getComputedStyle(field);
    return [borderColor, boxShadow, outline].join();
  };
  const before = lookOf();
  // Focus has to come from the keyboard: browsers may show no focus ring for focus that comes
  // otherwise.
  await userEvent.tab();
  expect(document.activeElement).toBe(field);
  await vi.waitFor(() => expect(lookOf()).not.toBe(before));
});

test('a tap on the label ticks, one on a link within it does not, and each tap is heard once', () => {
  const [change, tap] = [vi.fn(), vi.fn()];
  const label = markup`I agree to the <a href="#terms">terms</a>`;
  const box = viewport.add({ type: CheckBox, label, listeners: { change, tap } }) as Field<boolean>;
  box.query('a')!.click();
  expect(box.getValue()).toBe(false);
  box.query('.q-label')!.click();
  expect(box.getValue()).toBe(true);
  // Both taps reach the `tap` listener, but only the one outside the link changes the value. The
  // label is a span, so the browser sends no second click to the input, as it would for a `label`
  // element.
  expect([change.mock.calls.length, tap.mock.calls.length]).toEqual([1, 2]);
  // No tap falls between the label and the box.
  const { right, y, height } = box.query('.q-label')!.getBoundingClientRect();
  expect(document.elementFromPoint(right + 1, y + height / 2)).toBe(box.query('input'));
});

test('the keypad types with the sign of the locale, replaces the entry it opened on, and confirms by closing', async () => {
  setNumberLocale('de-DE');
  const [change, action] = [vi.fn(), vi.fn()];
  const field = viewport.add({
    type: 'numpadfield',
    value: '80',
    max_length: 5,
    listeners: { change, action },
  }) as KeypadField;
  await userEvent.click(field.query('input')!);
  expect(theKeypad().isHidden).toBe(false);
  // The first 2 replaces the 80 and the second makes 22. The second comma is refused, and after 5
  // and 0 the entry has its five characters, so the 7 finds no room: 22,50.
  keys('2', '2', ',', ',', '5', '0', '7');
  expect(field.getValue()).toBe('22,50');
  await userEvent.keyboard('{Backspace}');
  // Each key that alters the entry fires `change` at once, the erasing one too; the refused comma
  // and the 7 leave no trace. `action` waits until the keypad is hidden.
  expect(change.mock.calls.map(([, value]) => value)).toEqual(['2', '22', '22,', '22,5', '22,50', '22,5']);
  expect(action).not.toHaveBeenCalled();
  theKeypad().hide();
  expect(action).toHaveBeenCalledTimes(1);
  expect([theKeypad().isHidden, find('numpad_decimal')!.element.textContent]).toEqual([true, ',']);
  setNumberLocale('en-EN');
});

// The same sign can group thousands or mark decimals. In English "1,250" is a grouped 1250, but
// "1,25" lacks a full group of three and "0,125" starts with a zero, so both are decimals. In
// German "72.5" becomes 72,5 for the same reason, and in French a point never groups.
test.each([
  ['en-EN', '1,250', '1250'],
  ['en-EN', '1,25', '1.25'],
  ['en-EN', '0,125', '0.125'],
  ['en-EN', '1.125', '1.125'],
  ['en-EN', '1,250,000.5', '1250000.5'],
  ['de-DE', '1.250', '1250'],
  ['de-DE', '1,125', '1,125'],
  ['de-DE', '72.5', '72,5'],
  ['fr-FR', '1.125', '1,125'],
  ['es-MX', '63.5', '63.5'],
  ['hi-IN', '10500', '10500'],
])('in %s, "%s" is %s, typed or pasted', async (locale, typed, number) => {
  setNumberLocale(locale);
  // Registered before the first expectation, so that a failing row does not hand its locale on to
  // the next.
  onTestFinished(() => setNumberLocale('en-EN'));
  const field = viewport.add(create(KeypadField, {}));
  for (const key of typed) field.type(key);
  expect(field.getValue()).toBe(number);
  field.setValue('');
  // The whole text in one call stands for a paste, where the field sees all the characters
  // together and not one after the other.
  field.type(typed);
  expect(field.getValue()).toBe(number);
  const form_field = viewport.add(create(NumberField, { max_length: 4 }));
  const input = form_field.query('input')!;
  input.focus();
  await userEvent.keyboard(typed.slice(0, 5));
  // The form field reports a decimal point in every locale, and `max_length` counts what is left
  // after conversion: German "1,125" gives 1.12, and English "1,250" gives 1250.
  const four_characters = number.replace(',', '.').slice(0, 4);
  // Longer texts were cut to five characters for typing, so their converted value says nothing
  // about that entry; "1,250,000.5" was typed only as "1,250". Shorter texts are judged by the
  // paste alone.
  if (typed.length === 5) expect(form_field.getValue()).toBe(four_characters);
  form_field.selectText();
  const clipboardData = new DataTransfer();
  clipboardData.setData('text', typed);
  // A paste event made by script inserts nothing by itself, so the value can come only from the
  // field's own handling. The selection made before lets it replace the typed entry.
  input.dispatchEvent(new ClipboardEvent('paste', { clipboardData }));
  expect(form_field.getValue()).toBe(four_characters);
});

test('a tap beside the keypad confirms before the tapped button acts; one in a component that keeps it does not', async () => {
  const happened: string[] = [];
  const note = (text: string) => () => void happened.push(text);
  const page = viewport.add({
    items: [
      { type: 'button', id: 'next_set', cls: 'keeps_keypad', text: 'Next', handler: note('next') },
      { type: 'button', id: 'save', text: 'Save', handler: note('save') },
      { type: 'numpadfield', id: 'reps', listeners: { action: note('action') } },
      { type: 'numpadfield', id: 'weight', listeners: { action: note('weight action') } },
    ],
  });
  // Moving straight on to another field calls `leave` and not `hide`, so the weight is not
  // confirmed and 'weight action' must be missing from the list below.
  theKeypad().showBy(find('weight', KeypadField)!);
  theKeypad().showBy(find('reps', KeypadField)!);
  await userEvent.click(find('next_set')!.element);
  expect(theKeypad().field).toBe(find('reps'));
  // The keypad listens on the window in the capture phase, so it hides and fires `action` before
  // the click reaches the button.
  await userEvent.click(find('save')!.element);
  expect(happened).toEqual(['next', 'action', 'save']);

  theKeypad().showBy(find('reps', KeypadField)!);
  // A hidden page leaves the field without a height, so the keypad dismisses itself. That path
  // lets go of the field before hiding, hence no fourth entry.
  page.hide();
  await vi.waitFor(() => expect(theKeypad().isHidden).toBe(true));
  expect(happened).toHaveLength(3);
});

test('the keypad goes on to the next field, also when that moves under the finger', async () => {
  // Pushes the fields down as soon as the first loses the focus, which happens between press and
  // release on the second. The finger then lifts over another spot than it touched.
  const warn = () => find('warning')?.element.style.setProperty('height', '100px');
  viewport.add({
    cls: 'docks_keypad',
    items: [
      { id: 'warning' },
      { type: 'numpadfield', id: 'age', listeners: { blur: warn } },
      { type: 'numpadfield', id: 'weight' },
    ],
  });
  await userEvent.click(find('age')!.query('input')!);
  await userEvent.click(find('weight')!.query('input')!);
  expect(theKeypad().field).toBe(find('weight'));
});

test('the check mark leads to what the form still lacks; a second tap begins anew; real keys stay with the field', async () => {
  viewport.add({
    type: 'form',
    items: [
      { type: 'numpadfield', id: 'reps' },
      { type: 'numpadfield', id: 'weight' },
      { type: 'numpadfield', id: 'rest', cls: 'proposal', placeholder: '60' },
      { type: 'button', id: 'next_set', cls: 'keeps_keypad', text: 'Next' },
    ],
  });
  const weight = find('weight', KeypadField)!;
  await userEvent.click(weight.query('input')!);
  await userEvent.keyboard('5');
  await userEvent.click(weight.query('input')!);
  await userEvent.keyboard('9');
  await userEvent.click(find('next_set')!.element);
  await userEvent.keyboard('0');
  // The second tap selected the 5, so the 9 replaced it. The button kept the focus in the field
  // with the cursor after the 9, so the 0 was appended.
  expect(weight.getValue()).toBe('90');
  theKeypad().query('.q-key-confirm')!.click();
  // The search runs in document order and takes the first empty input: `reps` is open, while
  // `rest` would be passed over for its class `proposal`. After the 8 nothing is lacking, so Enter
  // closes the keypad.
  expect(theKeypad().field).toBe(find('reps'));
  await userEvent.keyboard('8{Enter}');
  expect(theKeypad().isHidden).toBe(true);
});

test('in its column the keypad leaves in reach what stands beside it, but not the bar below', async () => {
  const [width, height] = [innerWidth, innerHeight];
  onTestFinished(() => browser.viewport(width, height));
  // Above the 1000 px from which a screen may have columns. The heights below, 700, 63 and 57, add
  // up to the 820 of the window, so the bar ends at its lower edge.
  await browser.viewport(1180, 820);
  const column = { cls: 'keypad_in_column', width: 340, items: [{ type: KeypadField, id: 'servings' }] };
  viewport.add({
    items: [
      { layout: 'horizontal', height: 700, items: [column] },
      { id: 'beside', margin: '0 0 0 500px', height: 63 },
      { id: 'bar', height: 57 },
    ],
  });
  theKeypad().showBy(find('servings', KeypadField)!);
  await vi.waitFor(() => expect(find('bar')!.element.inert).toBe(true));
  expect(find('beside')!.element.inert).toBe(false);
  await vi.waitFor(() => expect(theKeypad().bounds().width).toBe(350));
  theKeypad().hide();
});

test('on a phone that lies on its side only what lies beneath the keypad is out of reach', async () => {
  const [width, height] = [innerWidth, innerHeight];
  onTestFinished(() => browser.viewport(width, height));
  // A height of 390 is below the 560 that a keypad at the lower edge needs, so it stands beside
  // the row. The right margin of 300 leaves room for its width of 276.
  await browser.viewport(844, 390);
  const half = { flex: 1, height: 60 };
  viewport.add({
    items: [
      { cls: 'beside_keypad', margin: '200px 300px 0 0', items: [{ type: KeypadField, id: 'servings' }] },
      {
        layout: 'horizontal',
        items: [
          { ...half, id: 'beside' },
          { width: 280, items: [{ id: 'beneath', height: 60, margin: '0 20px 0 10px' }] },
        ],
      },
    ],
  });
  theKeypad().showBy(find('servings', KeypadField)!);
  // An element is out of reach through an inert ancestor too, so the whole chain above it is
  // searched.
  const isInReach = (id: string) => !find(id)!.element.closest('[inert]');
  await vi.waitFor(() => expect(isInReach('beneath')).toBe(false));
  expect(isInReach('beside')).toBe(true);
  theKeypad().hide();
});

test('the keypad stands beside its field and within the screen, in front of a message box too', async () => {
  const box = showAlert('Weight', '');
  const field = box.add(create(KeypadField, { label: 'kg' }));
  theKeypad().showBy(field);
  await vi.waitFor(() => expect(theKeypad().bounds().width).toBe(276));
  const [pad, at] = [theKeypad().bounds(), field.bounds()];
  // Wholly below the field or wholly above it: either side will do, as long as they do not
  // overlap.
  expect(pad.top >= at.bottom || pad.bottom <= at.top).toBe(true);
  // Nobody has asked for the box: it takes taps once it could be seen.
  await new Promise(resolve => setTimeout(resolve, 600));
  await userEvent.click(theKeypad().items[0]!.element);
  expect(field.getValue()).toBe('1');
  box.close('ok');
});

test('the keypad goes with its field, also when a notice has covered that all the time', async () => {
  // The notice covers the field from the start, so the keypad may never have seen it touchable,
  // and being covered is then no reason to go. Only the field's destruction ends it.
  const field = viewport.add(create(KeypadField, {}));
  const notice = viewport.add({ laid_over: true, z: 1, width: 390, height: 844 });
  theKeypad().showBy(field);
  field.destroy();
  await vi.waitFor(() => expect(theKeypad().isHidden).toBe(true));
  notice.destroy();
});

test('in a message box the keypad goes along with its field, and looks no more once all stands still', async () => {
  const box = showAlert('Weight', 'How much?');
  const field = box.add(create(KeypadField, { label: 'kg' }));
  theKeypad().showBy(field);
  const way = () => theKeypad().bounds().top - field.bounds().bottom;
  await vi.waitFor(() => expect(way()).toBe(8));
  box.element.style.marginTop = '40px';
  await vi.waitFor(() => expect(way()).toBe(8));
  // Each look at the field makes one hit test, so counting these calls counts the looks. The wait
  // repeats until a span of 400 ms passes without one.
  const look = vi.spyOn(document, 'elementFromPoint');
  await vi.waitFor(async () => {
    look.mockClear();
    await new Promise(resolve => setTimeout(resolve, 400));
    expect(look).not.toHaveBeenCalled();
  });
  look.mockRestore();
  box.close('ok');
});

test('a field beneath the sheet that led to it gets the focus once that has gone', async () => {
  const field = viewport.add(create(KeypadField, {}));
  const sheet = viewport.add({ laid_over: true, z: 1, width: 390, height: 844 });
  // An inert element refuses the focus, so the attempt in `showBy` fails. The keypad tries again
  // at the first look that finds the field touchable.
  field.element.inert = true;
  theKeypad().showBy(field);
  sheet.destroy();
  field.element.inert = false;
  await vi.waitFor(() => expect(field.element.contains(document.activeElement)).toBe(true));
});

test('a form knows its fields, later ones too', () => {
  const form = viewport.add({
    type: 'form',
    items: [
      { type: 'numpadfield', name: 'reps', value: 8 },
      { items: [{ type: CheckBox, name: 'both_sides', value: true }] },
    ],
  }) as Form;
  form.add({ type: TextField, name: 'note', value: 'easy' });
  // The list is gathered anew at each reading and goes down into inner containers, which is how
  // the check box and the later note get in. The number 8 comes back as the text '8'.
  const values = form.fields.map(each => [each.name, each.getValue()]);
  expect(values).toEqual([
    ['reps', '8'],
    ['both_sides', true],
    ['note', 'easy'],
  ]);
});

test('a finger that comes down before the keypad could be seen types nothing', async () => {
  theKeypad().showBy(viewport.add(create(KeypadField, {})));
  const isEarly = () => theKeypad().items[0]!.wasArriving(performance.now());
  // Must be asked in the same turn as `showBy`: until the keypad is painted its time of arrival is
  // infinite, so any tap counts as too early.
  expect(isEarly()).toBe(true);
  await vi.waitFor(() => expect(isEarly()).toBe(false));
});

test('as the keypad slides away, what it covered answers already', async () => {
  viewport.add({ type: 'form', cls: 'docks_keypad', items: [{ type: 'numpadfield', id: 'age' }] });
  const covered = viewport.add({ type: 'button', laid_over: true, left: 0, style: 'bottom: 0' }).element;
  theKeypad().showBy(find('age', KeypadField)!);
  await vi.waitFor(() => expect(covered.inert).toBe(true));
  theKeypad().hide();
  await vi.waitFor(() => expect(covered.inert).toBe(false));
  // Still visible because it is sliding out, yet the button beneath has lost its `inert` already
  // and must win the hit test.
  expect(theKeypad().element.checkVisibility()).toBe(true);
  const { left, top } = covered.getBoundingClientRect();
  expect(document.elementFromPoint(left + 5, top + 5)).toBe(covered);
  await vi.waitFor(() => expect(theKeypad().element.checkVisibility()).toBe(false));
});

test('opening the keypad again and again leaves nothing behind', () => {
  const field = viewport.add(create(KeypadField, {}));
  // Makes the keypad before counting, so that its own parts are not taken for something left
  // behind by the fifty rounds.
  theKeypad();
  const living = livingCount();
  for (let i = 0; i < 50; i++) {
    theKeypad().showBy(field);
    theKeypad().hide();
  }
  expect(livingCount()).toBe(living);
});

test('a floating panel stands beside its component within the screen, and ends when hidden', () => {
  const low = viewport.add({ laid_over: true, height: 20, width: 40, left: 350, top: 800 });
  const panel = create(FloatingPanel, { width: 200, height: 150 });
  panel.showBy(low);
  // The right edge keeps 16 px from the window's edge, though the component reaches further right.
  // The lower edge is at 792, 8 px above the component's top at 800.
  expect([panel.element.offsetLeft + 200, panel.element.offsetTop + 150]).toEqual([innerWidth - 16, 792]);
  panel.hide();
  expect(panel.isDestroyed).toBe(true);
});
