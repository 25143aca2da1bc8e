import type { Content } from '../../markup';
import { Component, type ComponentSettings } from '../component';
import { showContent } from '../content';
import { idOf } from '../registry';

export type PageInput = HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement;

export interface FieldSettings extends ComponentSettings {
  name?: string;
  label?: Content;
  /** Where the label stands; left unless stated. */
  label_side?: 'left' | 'right' | 'top' | 'bottom';
  /** The first value, which fires nothing. */
  value?: string | number | boolean;
  placeholder?: string | number;
  max_length?: number;
}

/** What fields have in common: a name, a label on one side, and an input that holds the value. */
export abstract class Field<Value = string> extends Component {
  static override css = `${Component.css} q-field`;

  declare readonly settings: FieldSettings;

  /** The page's own element that holds the value and takes the focus. */
  protected input!: PageInput;
  /** The value that listeners know of. */
  protected told!: Value;

  abstract getValue(): Value;
  abstract setValue(value: Value): void;
  /** Makes the element that takes the entry. */
  protected abstract makeInput(): PageInput;

  override build(): void {
    const { name, label, label_side, placeholder, max_length } = this.settings;
    this.input = this.makeInput();
    this.told = this.getValue();
    this.input.classList.add('q-input');
    this.element.append(this.input);
    if (label_side) this.element.classList.add(`q-label-${label_side}`);
    if (name !== undefined) this.input.name = name;
    if (label !== undefined) this.addLabel(label);
    if (placeholder !== undefined) this.setPlaceHolder(placeholder);
    if (max_length !== undefined) this.input.setAttribute('maxlength', String(max_length));
    this.input.addEventListener('focus', () => this.fire('focus'));
    this.input.addEventListener('blur', () => this.fire('blur'));
    super.build();
  }

  /** Tells the value if it is another than before. */
  protected tell(): void {
    const [value, before] = [this.getValue(), this.told];
    if (value === before) return;
    this.told = value;
    this.fire('change', value, before);
  }

  protected override get spokenElement(): HTMLElement {
    return this.input;
  }

  get name(): string {
    return this.input.name;
  }

  /** A tap on the label counts as one on the field. */
  private addLabel(label: Content): void {
    const element = document.createElement('span');
    element.className = 'q-label';
    element.addEventListener('click', event => {
      if (!this.isDisabled && !(event.target as Element).closest('a')) this.labelTapped();
    });
    showContent(element, label);
    this.element.prepend(element);
    this.input.setAttribute('aria-label', element.textContent);
  }

  protected labelTapped(): void {
    this.focus();
  }

  getPlaceHolder(): string {
    return this.input.getAttribute('placeholder') ?? '';
  }

  setPlaceHolder(text: string | number): void {
    this.input.setAttribute('placeholder', String(text));
  }

  /** Marks the entry as wrong, or as right again. A screen reader reads it together with the element that says why. */
  setFault(is_wrong: boolean, reason?: Element): void {
    this.input.ariaInvalid = String(is_wrong);
    if (reason) this.input.setAttribute('aria-describedby', idOf(reason));
  }

  focus(): void {
    this.input.focus();
  }

  /** Gives up the focus, and with it the phone's keyboard. */
  blur(): void {
    this.input.blur();
  }

  /** Marks the whole entry, so that typing replaces it. */
  selectText(): void {
    if (this.input instanceof HTMLSelectElement) return;
    this.input.select();
    // The mouse button that gave the focus would undo it when it is released.
    if (!this.input.matches(':active')) return;
    this.input.addEventListener('mouseup', event => event.preventDefault(), { once: true });
  }

  override setDisabled(disabled: boolean): void {
    super.setDisabled(disabled);
    this.input.disabled = disabled;
  }
}

/** Makes an input of the page with a few attributes. */
export function makePageInput(attributes: Record<string, string>): HTMLInputElement {
  const input = document.createElement('input');
  for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value);
  return input;
}
