import { Field, makePageInput } from './field';

/** What can be ticked. `change` fires at every change of the value, by code too. */
abstract class TickField<Value> extends Field<Value> {
  declare protected input: HTMLInputElement;

  protected abstract valueFor(ticked: boolean): Value;

  override build(): void {
    super.build();
    this.input.checked = Boolean(this.settings.value);
    this.told = this.getValue();
    this.input.addEventListener('change', () => this.tell());
  }

  protected makeInput(): HTMLInputElement {
    return makePageInput({ type: 'checkbox' });
  }

  protected override labelTapped(): void {
    this.setValue(this.valueFor(!this.input.checked));
  }

  getValue(): Value {
    return this.valueFor(this.input.checked);
  }

  setValue(value: Value): void {
    this.input.checked = Boolean(value);
    this.tell();
  }
}

export class CheckBox extends TickField<boolean> {
  static override css = `${Field.css} q-check-box`;

  protected valueFor(ticked: boolean): boolean {
    return ticked;
  }
}

/** A switch with the values 0 and 1. */
export class ToggleField extends TickField<0 | 1> {
  static override css = `${Field.css} q-toggle`;

  protected valueFor(ticked: boolean): 0 | 1 {
    return ticked ? 1 : 0;
  }
}

/** One of several with the same name in a form: ticking it releases the others, and only it fires `change`. */
export class RadioField extends Field<boolean> {
  static override css = `${Field.css} q-radio`;

  declare protected input: HTMLInputElement;

  override build(): void {
    super.build();
    this.input.checked = this.settings.value === true;
    this.input.addEventListener('change', () => this.fire('change', true, false));
  }

  protected makeInput(): HTMLInputElement {
    return makePageInput({ type: 'radio' });
  }

  protected override labelTapped(): void {
    this.setValue(true);
  }

  getValue(): boolean {
    return this.input.checked;
  }

  setValue(ticked: boolean): void {
    const before = this.input.checked;
    this.input.checked = ticked;
    if (ticked && !before) this.fire('change', true, false);
  }
}
