import './setting_picture.css';
import * as stored from '../common/stored';
import { type Markup, markup } from '../platform/markup';
import { find } from '../platform/screen';
import { after } from '../platform/tasks';
import type { Answer } from './coming_plan';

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

const icon = () => find('notification_icon_status');
const shownPicture = () => icon()?.query('.wizard_viz_container');
/** The picture before, while there is one, and the new one. */
const shownImages = () => [...(shownPicture()?.querySelectorAll('img') ?? [])];

/**
 * Turns the picture in the status line into that of an answer, `wait` ms after both are there. An answer without one
 * leaves what is shown.
 */
export function turnPicture({ type, text, room }: Answer, wait?: number): void {
  const is_told = room.kind === 'questionnaire' && type !== '';
  if (!is_told || !(type in movements)) {
    const name = is_told ? settingGlyph(type, text) : 'qv-icon-cognitive-health';
    if (name) icon()?.setContent(markup`<div class="icon-font-div ${name}"></div>`);
    return;
  }
  const [picture, empty] = picturesOf(type, text);
  const before = shownImages().at(-1)?.getAttribute('src');
  if (before === picture) return;
  icon()?.setContent(pictures(type, before ?? empty, picture));
  void load(picture).then(is_there => {
    if (is_there) after(wait ?? (before ? 0 : wait_for_first), () => move(picture));
  });
}

function picturesOf(type: string, text: string): [picture: string, empty: string] {
  const is_of_body = of_the_body.includes(type);
  const base = is_of_body ? `${type}_${stored.gender.get() ?? 'male'}` : type;
  const file = (name: string) => `resources/images/visualizations/settings/${encodeURIComponent(name)}.png`;
  return [file(is_of_body ? base : `${base}_${text}`), file(`${base}_empty`)];
}

function pictures(type: string, before: string, picture: string): Markup {
  const image = (src: string) => markup`<img src="${src}" alt="">`;
  return markup`<div class="wizard_viz_container of_${type} animation_${movements[type]} moves">${image(before)}${image(picture)}</div>`;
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
  const shown = shownPicture();
  const [before, now] = shownImages();
  // Another answer may have been given meanwhile.
  if (!shown || now?.getAttribute('src') !== picture) return;
  shown.classList.add('moving');
  after(movement_time, () => {
    before!.remove();
    shown.classList.remove('moves', 'moving');
  });
}

function settingGlyph(type: string, text: string): string | undefined {
  if (type === 'difficulty_level') return `qv-icon-intensity${text}`;
  if (type === 'experience_level') return `qv-icon-experience${text}`;
  if (type === 'variation_level') return `qv-icon-variety${Math.min(Number(text), 3)}`;
  return of_the_schedule.includes(type) ? 'ion-android-calendar' : undefined;
}
