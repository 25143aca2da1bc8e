import './pickers.css';
import { type Markup, markup } from '../../markup';
import type { Option } from '../description';
import type { FieldSettings } from './field';
import { TextField } from './text_field';

interface DropDown {
  id?: string | undefined;
  options: readonly Option[];
  value?: string | number | undefined;
  /** What a screen reader calls it. */
  label?: string;
}

/**
 * A drop-down for a screen's markup, such as a list's row; its value is read from the element with that id. The
 * page's own "change" event reaches the element of each component around it.
 */
export function dropDown({ id, options, value, label }: DropDown): Markup {
  const entries = options.map(
    option =>
      markup`<option value="${option.value}"${String(option.value) === String(value) && ' selected'}>${option.text}</option>`,
  );
  return markup`<select class="q-input"${id !== undefined && markup` id="${id}"`}${label && markup` aria-label="${label}"`}>${entries}</select>`;
}

interface PickerSettings extends FieldSettings {
  /** The id of the page's own input, for code that looks that up. */
  input_id?: string;
}

/** What the phone opens a picker of its own for. `change` tells the user's choice. */
abstract class PickerField extends TextField {
  declare readonly settings: PickerSettings;

  override build(): void {
    super.build();
    const { input_id } = this.settings;
    if (input_id !== undefined) this.input.id = input_id;
  }

  // The enter key opens the picker.
  protected override entered(): void {}
}

/** A time of day as "09:30", or "" while there is none. */
export class TimeField extends PickerField {
  protected static override attributes = { type: 'time' };
}

export interface DropDownSettings extends PickerSettings {
  /** What there is to choose from. */
  options?: readonly Option[];
}

export class DropDownField extends PickerField {
  declare readonly settings: DropDownSettings;

  protected override makeInput(): HTMLSelectElement {
    const select = document.createElement('select');
    this.offer(this.settings.options ?? [], select);
    return select;
  }

  /** Offers other options; the chosen one stays while it is among them. */
  setOptions(options: readonly Option[]): void {
    const { value } = this.input;
    this.offer(options, this.input as HTMLSelectElement);
    if (options.some(option => String(option.value) === value)) this.setValue(value);
  }

  private offer(options: readonly Option[], select: HTMLSelectElement): void {
    select.replaceChildren(...options.map(({ value, text }) => new Option(text, String(value))));
  }
}
