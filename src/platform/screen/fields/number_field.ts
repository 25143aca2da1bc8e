import { asTyped, thousandsSign, withPoint } from '../../numbers';
import { keepNumber } from './keypad_field';
import { TextField, type TextFieldSettings } from './text_field';

/** A number typed on the phone's own keyboard: shown with the decimal sign of the user's locale, given with a point. */
export class NumberField extends TextField {
  static override defaults: TextFieldSettings = { autocomplete: 'off' };
  protected static override attributes = { type: 'text', inputmode: 'decimal' };

  declare protected input: HTMLInputElement;

  override build(): void {
    super.build();
    const { max_length } = this.settings;
    // The browser would cut off the end of "1,250", and leave 1.25: what is pasted is cut once it is a number.
    this.input.addEventListener('beforeinput', ({ inputType }) => {
      if (inputType.startsWith('insertFrom')) this.input.removeAttribute('maxlength');
    });
    this.input.addEventListener('input', () => {
      keepNumber(this.input);
      // A sign that may come to part thousands takes no digit's place.
      const is_parted = this.input.value.includes(thousandsSign());
      if (!max_length) return;
      const is_pasted = this.input.maxLength < 0;
      this.input.maxLength = max_length + Number(is_parted);
      if (is_pasted) this.input.value = this.input.value.slice(0, this.input.maxLength);
    });
  }

  override getValue(): string {
    return withPoint(super.getValue());
  }

  override setValue(value: string | number): void {
    super.setValue(asTyped(value));
  }
}
