import { asTyped, thousandsSign, withPoint } from '../../numbers';
import { joinThousands, keepNumber } from './keypad_field';
import { TextField, type TextFieldSettings } from './text_field';

/** A number typed on the phone's own keyboard: shown with the decimal sign of the user's locale, given with a point. */
export class NumberField extends TextField {
  static override defaults: TextFieldSettings = { autocomplete: 'off' };
  protected static override attributes = { type: 'text', inputmode: 'decimal' };

  declare protected input: HTMLInputElement;

  override build(): void {
    super.build();
    const { max_length } = this.settings;
    // The browser would cut off the end of "1,250", and leave 1.25.
    this.input.addEventListener('paste', event => {
      event.preventDefault();
      document.execCommand('insertText', false, joinThousands(event.clipboardData!.getData('text')));
    });
    this.input.addEventListener('input', () => {
      keepNumber(this.input);
      // A sign that may come to part thousands takes no digit's place.
      const is_parted = this.input.value.includes(thousandsSign());
      if (max_length) this.input.maxLength = max_length + Number(is_parted);
    });
  }

  override getValue(): string {
    return withPoint(super.getValue());
  }

  override setValue(value: string | number): void {
    super.setValue(asTyped(value));
  }
}
