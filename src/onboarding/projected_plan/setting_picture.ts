import './setting_picture.css';
import * as stored from '../../common/stored';
import { type Markup, markup } from '../../platform/markup';
import { find } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { type Answer, latestAnswer } from './latest_answer';

/** The settings that have pictures, and how a new picture takes the place of the one before. */
const movements: Readonly<Record<string, string>> = {
  gym: 'pie',
  gender: 'top_left',
  goal: 'grow',
  quorva_managed_schedule: 'left',
  height: 'grow_vertical',
  weight: 'grow_horizontal',
  age: 'grow',
};
/** Their pictures show a woman or a man, and the same for every value. */
const of_the_body = ['height', 'weight', 'age'];
const of_the_schedule = 'total_time_available self_mng_time mon tue wed thu fri sat sun'.split(' ');

/** In ms. The style sheet has the first too. */
const movement_time = 500;
const wait_for_first = 250;
const wait_for_plan = 600;

/** Somebody wants the picture at rest, and gets it when it has come to its place. */
let is_rest_wanted = false;

/**
 * The picture of a setting for the banner's status line; false when what is shown there should stay. An animated one
 * begins as the picture shown before, and turns into its own `delay` ms after that can be seen.
 */
export function settingPicture(type?: string, text?: string, animated = false, delay = 0): Markup | false {
  if (!find('register_tab')) return glyph('qv-icon-cognitive-health');
  const answer = latestAnswer(type, text);
  if (!(answer.type in movements)) return settingGlyph(answer);
  const shown = statusPicture();
  is_rest_wanted = !animated && Boolean(shown?.classList.contains('moving'));
  if (is_rest_wanted) return false;
  const [picture, empty] = picturesOf(answer);
  const before = imagesOf(shown).at(-1)?.getAttribute('src') ?? empty;
  if (!animated || before === picture) return pictures(answer.type, picture);
  const wait = delayOf(delay, !shown);
  void load(picture).then(is_there => is_there && after(wait, () => move(picture)));
  return pictures(answer.type, picture, before);
}

function statusPicture(): Element | null | undefined {
  return find('notification_icon_status')?.query('.wizard_viz_container');
}

/** The picture before, while there is one, and the new one. */
function imagesOf(picture?: Element | null): HTMLImageElement[] {
  return [...(picture?.querySelectorAll('img') ?? [])];
}

function picturesOf({ type, value }: Answer): [picture: string, empty: string] {
  const is_of_body = of_the_body.includes(type);
  const base = is_of_body ? `${type}_${stored.gender.get() ?? 'male'}` : type;
  const file = (name: string) => `resources/images/visualizations/settings/${encodeURIComponent(name)}.png`;
  return [file(is_of_body ? base : `${base}_${value}`), file(`${base}_empty`)];
}

function pictures(type: string, picture: string, before?: string): Markup {
  const image = (src: string) => markup`<img src="${src}" alt="">`;
  const state = before && 'moves';
  return markup`<div class="wizard_viz_container of_${type} animation_${movements[type]} ${state}">${before && image(before)}${image(picture)}</div>`;
}

/** The banner and the plan may have to slide in first. */
function delayOf(delay: number, is_first: boolean): number {
  if (!is_first) return delay;
  return find('wizard_training_plan')?.isHidden ? wait_for_plan : delay || wait_for_first;
}

/** Without the new picture, the one before stays. */
async function load(picture: string): Promise<boolean> {
  const image = new Image();
  image.src = picture;
  return image.decode().then(
    () => true,
    () => false,
  );
}

function move(picture: string): void {
  const shown = statusPicture();
  const [before, now] = imagesOf(shown);
  // Another answer may have been given meanwhile.
  if (!shown || now?.getAttribute('src') !== picture) return;
  shown.classList.add('moving');
  after(movement_time, () => {
    before!.remove();
    shown.classList.remove('moves', 'moving');
    const rest = is_rest_wanted && shown === statusPicture() && settingPicture();
    if (rest) find('notification_icon_status')?.setContent(rest);
  });
}

function settingGlyph({ type, value }: Answer): Markup | false {
  if (type === 'difficulty_level') return glyph(`qv-icon-intensity${value}`);
  if (type === 'experience_level') return glyph(`qv-icon-experience${value}`);
  if (type === 'variation_level') return glyph(`qv-icon-variety${Math.min(Number(value), 3)}`);
  return of_the_schedule.includes(type) && glyph('ion-android-calendar');
}

function glyph(name: string): Markup {
  return markup`<div class="icon-font-div ${name}"></div>`;
}
