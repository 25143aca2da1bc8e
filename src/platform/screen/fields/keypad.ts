import { type Markup, markup, richText } from '../../markup';
import { decimalSign } from '../../numbers';
import { after } from '../../tasks';
import { placeBeside } from '../beside';
import { Container, type ContainerSettings } from '../container';
import { create } from '../create';
import type { Description, Motion } from '../description';
import { gliding } from '../motion';
import { PageWatch } from '../page_watch';
import { afterPainting } from '../painting';
import { find } from '../registry';
import { say } from '../spoken';
import { viewport } from '../viewport';
import type { ButtonSettings } from './button';
import type { KeypadField } from './keypad_field';

/** From this width on, in px, a screen may have columns. */
const wide = 1000;

/** Below this height, in px, no keypad stands at the lower edge. */
const low = 560;
const from_below: Motion = { kind: 'slide', edge: 'bottom', duration: 250 };

const backspace = (): Markup =>
  markup`<svg viewBox="0 0 24 24" role="img" aria-label="${richText('buttons_erase')}"><path d="M20 6a1 1 0 0 1 1 1v10a1 1 0 0 1-1 1H9l-5-6 5-6zM12 10l4 4M16 10l-4 4"/></svg>`;

const checkMark = (): Markup =>
  markup`<span class="ion-checkmark" role="img" aria-label="${richText('basic_words_done_completed')}"></span>`;

/**
 * Types into one field at a time. Hiding it confirms the entry; only the back key leaves that open, and a field that was
 * taken off the screen meanwhile is left alone, as the code that took it away has dealt with its value. A tap beside it
 * hides it before the tapped thing acts, unless that lies in a component with the class `keeps_keypad`. In a form with the
 * class `answers_taps` the tapped thing acts first, and may deal with the entry itself.
 *
 * It stands at the lower edge of the screen, under the column of its field, and what scrolls there makes room; in a
 * message box it stands beside its field. A form with the class `docks_keypad` makes room itself; `lowers_keypad` says
 * that the form needs more of it on a low screen. Within what has the class `keypad_in_column` it leaves the other
 * columns of a wide screen in sight. A phone on its side has no lower edge to spare: there it stands beside its field,
 * or beside the whole row of that, where the row has the class `beside_keypad`.
 */
export class Keypad extends Container {
  static override css = `${Container.css} q-keypad`;
  static override starts_hidden = true;
  static override defaults: ContainerSettings = {
    laid_over: true,
    width: 276,
    height: 276,
    z: 401,
    show_motion: { kind: 'pop', duration: 125 },
  };

  /** The field being edited, while the keypad is shown. */
  field: KeypadField | undefined;
  private readonly watch = new PageWatch(() => this.look(), 100);
  private seen = false;
  /** When it was painted after it last came up. */
  private there_at = 0;

  override build(): void {
    super.build();
    const sign = decimalSign();
    const digit = (key: string): Description => this.key(key, { content: key });
    this.addAll([
      ...['1', '2', '3'].map(digit),
      this.key('delete', { content: backspace(), cls: 'q-key-delete' }),
      ...['4', '5', '6', '7', '8', '9'].map(digit),
      this.key('confirm', { content: checkMark(), cls: 'q-key-confirm' }),
      this.key(sign, { id: 'numpad_decimal', content: sign }),
      this.key('0', { content: '0', cls: 'q-key-zero' }),
    ]);
  }

  private key(key: string, look: ButtonSettings): Description {
    return { type: 'button.ripple', ...look, handler: () => this.press(key) };
  }

  private press(key: string): void {
    const { field } = this;
    if (key === 'confirm') return this.confirm();
    if (key === 'delete') field?.deleteBack();
    else field?.type(key);
    // A user who hears the keys is on them, and not in the field.
    if (field) say(field.getValue() || field.getPlaceHolder());
  }

  /** Ends the entry, and goes on to a field of the same form that has neither an entry nor a `proposal` yet. */
  confirm(): void {
    const form = this.field?.getValue() && this.field.element.closest('form');
    const inputs = form ? [...form.querySelectorAll<HTMLInputElement>('.q-keypad-field > input')] : [];
    const open = inputs.find(input => !input.value && !input.closest('.proposal'));
    if (open) open.click();
    else this.hide();
  }

  /** Opens beside a field, whose entry the first key replaces. A field edited before is left as it stands. */
  showBy(field: KeypadField, given_motion?: Motion): void {
    if (this.isDestroyed || field.isDestroyed || field.isDisabled) return;
    this.leave();
    this.field = field;
    this.seen = false;
    field.addClass('q-editing');
    const box = field.element.closest('dialog');
    const is_docked = !box || Boolean(field.element.closest('.docks_keypad'));
    this.toggleClass('q-docked', is_docked);
    this.toggleClass('q-low', Boolean(field.element.closest('.lowers_keypad')));
    this.toggleClass(
      'q-in-column',
      innerWidth >= wide && Boolean(field.element.closest('.keypad_in_column')),
    );
    field.focus();
    field.selectText();
    // Beneath an open message box nothing can be touched.
    (box ?? viewport.element).append(this.element);
    // On a screen without a lower edge to spare it pops up beside its field.
    const stands_below = is_docked && innerHeight >= low;
    if (this.isHidden) this.noteWhenThere();
    this.show(given_motion ?? (stands_below ? from_below : undefined));
    if (this.motion) this.motion.id = gliding;
    // The form makes room below itself.
    if (this.hasClass('q-docked')) field.element.scrollIntoView({ block: 'nearest' });
    this.watch.start();
    this.look();
    window.addEventListener('mousedown', keepFocus, { capture: true });
    window.addEventListener('click', this.tappedBeside, { capture: true });
  }

  /** Opens beside a field by itself, unless the user types into one already: their next key must replace nothing. */
  offerTo(field: KeypadField): void {
    if (!this.field && !document.activeElement?.closest('.q-keypad-field')) this.showBy(field);
  }

  /** Its keys count as soon as they are painted, also while it still slides: they are where they always are. */
  override wasArriving(time: number): boolean {
    return time < this.there_at;
  }

  private noteWhenThere(): void {
    this.there_at = Number.POSITIVE_INFINITY;
    afterPainting(() => {
      this.there_at = performance.now();
    });
  }

  /** Its styles let it slide away once it is hidden. */
  override get isLeaving(): boolean {
    return this.isHidden || super.isLeaving;
  }

  override hide(motion?: Motion | false): void {
    const { field } = this;
    field?.fire('keypadleave');
    this.leave();
    super.hide(motion);
    field?.blur();
    field?.fire('action');
  }

  /** Goes without confirming the entry, which stays in its field. */
  dismiss(motion?: Motion): void {
    const { field } = this;
    field?.fire('keypadleave');
    this.leave();
    this.hide(motion);
    field?.blur();
  }

  private leave(): void {
    this.watch.stop();
    window.removeEventListener('mousedown', keepFocus, { capture: true });
    window.removeEventListener('click', this.tappedBeside, { capture: true });
    this.field?.removeClass('q-editing');
    this.field = undefined;
  }

  protected override destroyInner(): void {
    this.leave();
    super.destroyInner();
  }

  private readonly tappedBeside = ({ target }: Event): void => {
    if ((target as Element).closest('.q-keypad, .q-keypad-field, .keeps_keypad')) return;
    const { field } = this;
    if (field?.element.closest('.answers_taps')) after(0, () => this.closeBehindTap(field));
    else this.hide();
  };

  /** An entry that the tap has covered, with a question perhaps, stays open. */
  private closeBehindTap(field: KeypadField): void {
    if (this.field !== field) return;
    if (canBeTouched(field, this)) this.hide();
    else this.dismiss();
  }

  /** Stays beside a field that moves, and goes when the field has gone or is covered. */
  private look(): void {
    const { field } = this;
    if (!field) return;
    const there = canBeTouched(field, this);
    // A notice may have covered the field all the time.
    const is_arriving = this.element.getAnimations().length > 0; // together with its field, perhaps
    if (field.isDestroyed || (this.seen && !there && !is_arriving)) return this.dismiss();
    // What lay over it, such as the sheet that led here, kept it from the focus.
    if (there && !this.seen) field.focus();
    this.seen ||= there;
    const row = field.parent?.hasClass('beside_keypad') ? field.parent : undefined;
    placeBeside(this, row ?? field);
    this.noteColumn(field);
  }

  /** Tells the styles where the field's form lies: a wide screen has several side by side. */
  private noteColumn(field: KeypadField): void {
    const own = this.hasClass('q-in-column') ? '.keypad_in_column, ' : '';
    const column = field.element.closest(`${own}.docks_keypad, .q-scroll-vertical`) ?? viewport.element;
    const { left, width } = column.getBoundingClientRect();
    // What scrolls reaches from edge to edge; a form stands within its margins.
    const margins = column.matches(`${own}.docks_keypad`) ? 0 : 32;
    this.element.style.setProperty('--column-middle', `${left + width / 2}px`);
    const look = getComputedStyle(column);
    const form = look.getPropertyValue('--form-width');
    this.element.style.setProperty('--column-width', form || `${width - margins}px`);
    // Where the columns beside it take the room of the tabs, nothing is to cover them.
    const foot = look.getPropertyValue('--beside-keypad');
    this.element.style.setProperty('--foot', foot || 'var(--ground)');
  }
}

/** At its keys, and at buttons that keep it, the field keeps the focus, and with it the cursor and real keys. */
function keepFocus(event: Event): void {
  if ((event.target as Element).closest('.q-keypad, button.keeps_keypad')) event.preventDefault();
}

function canBeTouched(field: KeypadField, keypad: Keypad): boolean {
  const { left, right, top, bottom, height } = field.bounds();
  if (!height) return false;
  const hit = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
  return hit !== null && (field.element.contains(hit) || keypad.element.contains(hit));
}

/** The one keypad, `numfielditem`; made when there is none. */
export function theKeypad(): Keypad {
  return find('numfielditem', Keypad) ?? viewport.add(create(Keypad, { id: 'numfielditem', hidden: true }));
}
