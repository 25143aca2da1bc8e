import './search_field.css';
import { TextField, type TextFieldSettings } from './text_field';

/** Text to search for. `keyup` follows every key, and text that comes without keys, but not the clear button. */
export class SearchField extends TextField {
  static override css = `${TextField.css} q-search`;
  static override defaults: TextFieldSettings = { enter_key: 'search', capitalize: false };
  protected static override attributes = { type: 'search', autocomplete: 'off', spellcheck: 'false' };

  private key_is_down = false;

  override build(): void {
    super.build();
    if (!this.settings.label) this.input.setAttribute('aria-label', this.getPlaceHolder());
    this.input.addEventListener('keydown', () => {
      this.key_is_down = true;
    });
    this.input.addEventListener('keyup', () => {
      this.key_is_down = false;
      this.fire('keyup');
    });
    this.input.addEventListener('blur', () => {
      this.key_is_down = false;
    });
    this.input.addEventListener('input', () => {
      if (!this.key_is_down) this.fire('keyup');
    });
    this.element.append(this.makeClearButton());
  }

  private makeClearButton(): HTMLButtonElement {
    const button = document.createElement('button');
    button.type = 'button';
    button.className = 'q-clear';
    // With keys and screen readers the text is deleted in the field itself.
    button.ariaHidden = 'true';
    button.tabIndex = -1;
    // The focus, and with it the keyboard, stays where it is.
    button.addEventListener('pointerdown', event => event.preventDefault());
    button.addEventListener('click', () => this.clear());
    return button;
  }

  private clear(): void {
    // Also what was typed a moment ago, and isn't told yet.
    this.told = this.getValue();
    this.input.value = '';
    this.tell();
  }
}
