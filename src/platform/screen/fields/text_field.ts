import { Field, type FieldSettings, makePageInput, type PageInput } from './field';

export interface TextFieldSettings extends FieldSettings {
  /** What the phone may offer to fill in, in the words of the page's `autocomplete`. */
  autocomplete?: string;
  /** False keeps the phone's keyboard from beginning with a capital letter. */
  capitalize?: false;
  /** What the enter key of the phone's keyboard says. */
  enter_key?: 'next' | 'go' | 'done' | 'send' | 'search';
}

/** One line of text. `change` fires when a different entry is committed: the focus leaves, or enter. */
export class TextField extends Field {
  declare readonly settings: TextFieldSettings;
  /** What the page's input gets; the kinds below say what they differ in. */
  protected static attributes: Record<string, string> = { type: 'text' };

  override build(): void {
    super.build();
    const { value, autocomplete, capitalize, enter_key } = this.settings;
    if (value !== undefined) this.setValue(String(value));
    if (autocomplete) this.input.setAttribute('autocomplete', autocomplete);
    if (capitalize === false) this.input.setAttribute('autocapitalize', 'off');
    if (enter_key) this.input.enterKeyHint = enter_key;
    this.input.addEventListener('change', () => this.tell());
    this.input.addEventListener('keydown', event => {
      const { key, isComposing } = event as KeyboardEvent;
      if (key === 'Enter' && !isComposing) this.entered(event);
    });
  }

  protected makeInput(): PageInput {
    return makePageInput((this.constructor as typeof TextField).attributes);
  }

  protected entered(event: Event): void {
    // Else the key also presses the button of a message box that opens now.
    event.preventDefault();
    this.tell();
    this.fire('action');
  }

  getValue(): string {
    return this.input.value;
  }

  /** Puts in another text; no `change` follows. */
  setValue(value: string): void {
    this.input.value = value;
    this.told = this.getValue();
  }
}

export class EmailField extends TextField {
  protected static override attributes = {
    type: 'email',
    autocapitalize: 'off',
    autocorrect: 'off',
    spellcheck: 'false',
  };
}

export class PasswordField extends TextField {
  protected static override attributes = { type: 'password', autocapitalize: 'off', autocorrect: 'off' };
}

/** Several lines; enter begins a new one. */
export class TextArea extends TextField {
  static override css = `${TextField.css} q-text-area`;

  protected override makeInput(): HTMLTextAreaElement {
    return document.createElement('textarea');
  }

  protected override entered(): void {}
}
