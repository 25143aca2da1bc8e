import { asTyped, decimalSign, thousandsSign } from '../../numbers';
import { Field, makePageInput } from './field';
import { theKeypad } from './keypad';

/** Leaves the digits and signs of a text, but for those that part thousands. */
export function joinThousands(text: string): string {
  const sign = thousandsSign();
  const thousands = new RegExp(`^[1-9]\\d*([${sign}]\\d{3})+(?!\\d)`);
  return text.replace(/[^\d.,]/g, '').replace(thousands, digits => digits.replaceAll(sign, ''));
}

/**
 * Digits and at most one decimal sign, that of the user's locale. What parts thousands there, as a comma does in
 * English, counts as a decimal sign unless three digits follow: until then it stays as it was typed.
 */
function typedNumber(text: string): string {
  const typed = joinThousands(text);
  if (new RegExp(`^[1-9]\\d*[${thousandsSign()}]\\d{0,2}$`).test(typed)) return typed;
  const [whole = '', ...decimals] = typed.split(/[.,]/);
  // Without a digit it isn't zero yet.
  if (!whole && decimals.length && !decimals.join('')) return decimalSign();
  if (!decimals.length) return whole.replace(/^0+(?=\d)/, '');
  return `${whole.replace(/^0+(?=\d)/, '') || '0'}${decimalSign()}${decimals.join('')}`;
}

/** Leaves nothing but a number in an input. The cursor stays where it is. */
export function keepNumber(input: HTMLInputElement): void {
  const { value, selectionEnd } = input;
  const number = typedNumber(value);
  if (number === value) return;
  const cursor = number.length - (value.length - (selectionEnd ?? value.length));
  input.value = number;
  input.setSelectionRange(cursor, cursor);
}

/**
 * A number as text, typed on the shared keypad or with real keys; the phone's keyboard stays away. `change` fires
 * at every edit, `action` when the entry is confirmed.
 */
export class KeypadField extends Field {
  static override css = `${Field.css} q-keypad-field`;

  declare protected input: HTMLInputElement;
  private value = '';
  /** What was typed since the last touch stays: on a busy phone the touch may count only now. */
  private is_typed = false;

  override build(): void {
    super.build();
    const { value } = this.settings;
    if (value !== undefined) this.setValue(value as string | number);
    this.input.addEventListener('input', () => this.edited());
    this.element.addEventListener('pointerdown', () => (this.is_typed = false));
    this.input.addEventListener('click', () => this.tapped());
    this.input.addEventListener('blur', () => this.setValue(this.getValue()));
    // An open keypad goes with the focus.
    this.input.addEventListener('focus', () => {
      if (theKeypad().field) this.openKeypad();
    });
    this.input.addEventListener('keydown', event => {
      if (event.key !== 'Enter') return;
      // Else the key also presses the button of a message box that opens now.
      event.preventDefault();
      const keypad = theKeypad();
      if (keypad.field === this) keypad.confirm();
      else this.fire('action');
    });
  }

  protected makeInput(): HTMLInputElement {
    return makePageInput({ type: 'text', inputmode: 'none', autocomplete: 'off' });
  }

  protected override labelTapped(): void {
    this.tapped();
  }

  /** A tap on the same number again begins it anew: between large digits a finger can't aim at a place. */
  private tapped(): void {
    if (theKeypad().field !== this) this.openKeypad();
    else if (!this.is_typed) this.selectText();
  }

  private openKeypad(): void {
    const keypad = theKeypad();
    if (keypad.field !== this) keypad.showBy(this);
  }

  /** What was typed, empty as long as that is a decimal sign alone. */
  getValue(): string {
    return this.value === decimalSign() ? '' : this.value;
  }

  /** Puts in another number, with a point or the user's decimal sign; no `change` follows. */
  setValue(value: string | number): void {
    this.value = asTyped(value);
    this.input.value = this.value;
  }

  /** Puts a character in at the cursor, in place of what is selected. */
  type(character: string): void {
    const { selectionStart, selectionEnd, maxLength } = this.input;
    const [start, end] = [selectionStart ?? this.value.length, selectionEnd ?? this.value.length];
    if (maxLength >= 0 && this.value.length - (end - start) >= maxLength) return;
    this.input.setRangeText(character, start, end, 'end');
    this.edited();
  }

  /** Takes away what is selected, or else the character before the cursor. */
  deleteBack(): void {
    const { selectionStart, selectionEnd } = this.input;
    const end = selectionEnd ?? this.value.length;
    const start = selectionStart === end ? Math.max(0, end - 1) : (selectionStart ?? end);
    this.input.setRangeText('', start, end, 'end');
    this.edited();
  }

  private edited(): void {
    keepNumber(this.input);
    const [value, before] = [this.input.value.replace(/[.,]/, decimalSign()), this.value];
    if (value === before) return;
    this.value = value;
    this.is_typed = true;
    this.fire('change', value, before);
  }
}
