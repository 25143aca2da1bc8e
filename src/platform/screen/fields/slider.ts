import './slider.css';
import { Field, type FieldSettings, makePageInput } from './field';

export interface SliderSettings extends FieldSettings {
  /** The ends, 0 and 100 unless stated. */
  min?: number;
  max?: number;
}

/**
 * A thumb on a line. `drag` tells each place that it passes, `change` the one where it comes to rest. What it stands
 * for is said in the screen's own words by `describe`. Under a finger it is of class `q-held`: nothing may move it then.
 */
export class Slider extends Field<number> {
  // The class keeps a carousel around it from following the same finger.
  static override css = `${Field.css} q-slider q-own-drags`;

  declare readonly settings: SliderSettings;

  declare protected input: HTMLInputElement;

  override build(): void {
    super.build();
    this.setValue(Number(this.settings.value ?? this.input.min));
    this.input.addEventListener('input', () => {
      this.fillLine();
      this.fire('drag', this.getValue());
    });
    this.input.addEventListener('change', () => this.tell());
    this.input.addEventListener('pointerdown', () => this.addClass('q-held'));
    for (const end of ['pointerup', 'pointercancel', 'touchend', 'touchcancel'])
      this.input.addEventListener(end, () => this.removeClass('q-held'));
  }

  protected makeInput(): HTMLInputElement {
    const { min = 0, max = 100 } = this.settings;
    return makePageInput({ type: 'range', min: String(min), max: String(max) });
  }

  getValue(): number {
    return this.input.valueAsNumber;
  }

  /** Puts the thumb to the nearest place that there is; no `change` follows. */
  setValue(value: number): void {
    this.input.value = String(value);
    this.told = this.getValue();
    this.fillLine();
  }

  /** What a screen reader says in place of the bare number. */
  describe(text: string): void {
    this.input.ariaValueText = text;
  }

  private fillLine(): void {
    const { min, max } = this.input;
    this.input.style.setProperty(
      '--share',
      String((this.getValue() - Number(min)) / (Number(max) - Number(min))),
    );
  }
}
