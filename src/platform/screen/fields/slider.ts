import './slider.css';
import { Field, type FieldSettings, makePageInput } from './field';

export interface SliderSettings extends FieldSettings {
  /** The ends, 0 and 100 unless stated. */
  min?: number;
  max?: number;
}

/** In px, as in the style sheet. */
const thumb = 28;
/** So far a finger goes before it is known to drag, and the thumb doesn't make up for it. In px. */
const before_drag = 8;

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
    this.followFinger();
  }

  /**
   * Left to itself, the browser moves the thumb to wherever a finger comes down, also one that scrolls past. Here the thumb
   * goes as far as the finger does, once that moves along the line, and to the place of a tap.
   */
  private followFinger(): void {
    const { element } = this;
    let [x, y, start] = [0, 0, 0];
    let is_drag = false;
    element.addEventListener('pointerdown', event => {
      if (event.target !== element || !event.isPrimary || event.button !== 0 || this.isDisabled) return;
      element.setPointerCapture(event.pointerId);
      [x, y, start, is_drag] = [event.clientX, event.clientY, this.getValue(), false];
      this.addClass('q-held');
    });
    element.addEventListener('pointermove', event => {
      if (!this.hasClass('q-held')) return;
      const way = event.clientX - x;
      if (!is_drag) {
        if (Math.abs(way) < before_drag || Math.abs(way) <= Math.abs(event.clientY - y)) return;
        is_drag = true;
        x += Math.sign(way) * before_drag;
      }
      this.moveTo(start + (event.clientX - x) * this.placesPerPixel);
    });
    element.addEventListener('pointercancel', () => this.moveTo(start));
    // A long press is a tap as well, though no click follows it.
    element.addEventListener('pointerup', event => {
      if (!this.hasClass('q-held') || is_drag) return;
      const { left } = this.input.getBoundingClientRect();
      const place = Number(this.input.min) + (event.clientX - left - thumb / 2) * this.placesPerPixel;
      // Else the thumb itself was meant.
      if (Math.abs(place - this.getValue()) > (thumb / 2) * this.placesPerPixel) this.moveTo(place);
    });
    element.addEventListener('lostpointercapture', () => {
      this.removeClass('q-held');
      this.tell();
    });
    element.addEventListener('click', () => this.input.focus({ preventScroll: true }));
  }

  private get placesPerPixel(): number {
    const { min, max, clientWidth } = this.input;
    return (Number(max) - Number(min)) / Math.max(1, clientWidth - thumb);
  }

  private moveTo(place: number): void {
    const before = this.getValue();
    this.input.value = String(place);
    if (this.getValue() === before) return;
    this.fillLine();
    this.fire('drag', this.getValue());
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
