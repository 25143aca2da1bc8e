import { is_questionnaire_open } from '../common/screen/questionnaire';
import { openNotice } from './index';
import './banner.css';
import './schemes.css';
import { QVApp } from '../app';
import { app_horizontal_version, current_lang, device_type, isSignedOut } from '../common/device';
import { findStore } from '../platform/data';
import { primary_languages_supported } from '../platform/languages';
import {
  areScreensMoving,
  type Container,
  type Description,
  find,
  letBeSeen,
  letLeaveBeSeen,
  openBoxes,
  PageWatch,
  theKeypad,
  viewport,
} from '../platform/screen';
import { after, RestartableTask } from '../platform/tasks';
import { bannerPlace, isOnCheckIn, letMoveBeSeen, placeBanner, theBanner } from './banner_place';
import { drawColours } from './insights/insight_card';
import { bannerText, insightContent } from './notice_markup';
import type { Insight } from './records';

declare module '../platform/screen/description' {
  interface OwnSettings {
    notice: Notice;
  }
}

/** So long it stays after it was last shown, in ms. */
const stay = 5000;
/** It slides for so many ms. */
const slide = 250;
/** What stands still at the lower end of a page and is higher, in px, is no bar. */
const highest_bar = 100;

const hide_delay = new RestartableTask(() => {
  // Nobody has read it beneath a question, nor while a busy or a locked phone has yet to slide it in.
  const is_moving = theBanner()?.element.getAnimations({ subtree: true }).length;
  if (is_moving || openBoxes().length > 0) hide_delay.start();
  else hideBanner();
}, stay);
/** What comes while somebody types, or the screens move, waits for the end of that. */
const next_try = new PageWatch(slideBannerIn, 250);
const look_around = new PageWatch(keepOutOfTheWay, 250);

/** Says nothing to who uses the app for nutrition alone. */
const of_training: ReadonlySet<Insight['group']> = new Set(['gender', 'body_measurements', 'goals']);

/** What a tap on the banner follows. */
interface Notice {
  group: Insight['group'];
  detail: string | undefined;
}

/** Shows what `notification_single` holds. A tap on a notice that leads to an exercise finds it in `detail`. */
export function showBanner(detail?: string): void {
  const records =
    findStore<Insight>('notification_single')
      ?.records()
      .map(record => record.data()) ?? [];
  const [first] = records;
  // The questionnaire has a line of its own.
  if (!first || ['', 'null', 'undefined'].includes(first.short_text) || is_questionnaire_open) return;
  const banner = theBanner();
  if (banner) {
    banner.own.notice = { detail, group: records.at(-1)!.group };
    banner.classes = banner.classes.filter(name => !name.startsWith('background_color_scheme_variety'));
    banner.addClass(`background_${drawColours()}`);
    const item = find('new_notification_0');
    if (item) {
      // Somebody may be about to tap the one before.
      letBeSeen(item.element);
      item.setContent(insightMarkup(first));
    }
  } else addBanner(records, { detail, group: first.group });
  const is_unwanted = records.some(({ group }) => of_training.has(group));
  if (app_horizontal_version !== 'nutrition' || !is_unwanted) slideBannerIn();
}

function insightItem(record: Insight, place: number): Description {
  return {
    type: 'button',
    id: `new_notification_${place}`,
    cls: 'new_notification',
    content: insightMarkup(record),
    handler: followNotice,
  };
}

function insightMarkup(record: Insight) {
  return insightContent(record, bannerText(record.short_text, device_type === 'Tablet' ? 120 : 96));
}

/** Makes the banner, hidden: the first of its pages is what it rests on while it is away. */
function addBanner(insights: readonly Insight[], notice: Notice): void {
  // The phone may be turned while it shows.
  window.addEventListener('resize', placeBanner);
  viewport.add({
    type: 'carousel',
    id: 'notification_banner',
    cls: `notifications_display dark_background background_${drawColours()}`,
    direction: 'vertical',
    laid_over: true,
    hidden: true,
    style: bannerPlace(),
    own: { notice },
    items: [{ id: 'hide_notification_banner_1' }, ...insights.map(insightItem)],
    // A screen reader reads out what appears in it.
    role: 'status',
    listeners: { activechange: leaveWhenWipedAway },
  });
}

/** Slides the banner in, unless it is there already, a check around the workout is in front or the language has no insights. */
function slideBannerIn(): void {
  next_try.stop();
  const banner = theBanner();
  if (!banner || isOnCheckIn() || !primary_languages_supported.has(current_lang)) return;
  if (disturbsTyping(banner)) return next_try.start();
  hide_delay.start();
  if (!banner.isHidden) {
    // The one before may be on its way out.
    banner.setActive(1);
    return letBeSeen(banner.element);
  }
  if (areScreensMoving()) return next_try.start();
  placeBanner();
  banner.setActive(0, false);
  banner.show(false);
  banner.addClass('arriving');
  look_around.start();
  keepOutOfTheWay();
  // It has to stand before it can slide.
  after(50, () => {
    if (banner.isDestroyed) return;
    banner.setActive(1);
    // Now, since a busy phone comes late to the end of the slide.
    letBeSeen([banner.element, banner.activeItem!.element]);
  });
  after(50 + slide, () => banner.removeClass('arriving'));
}

/** Over a picture it is in nobody's way. Elsewhere it would cover the field that is typed into, or the keypad. */
function disturbsTyping({ element }: Container): boolean {
  return theKeypad().field !== undefined && QVApp.workout.noticeRoomEnd(element) === undefined;
}

/** Slides the banner away. */
export function hideBanner(): void {
  const banner = theBanner();
  if (!banner || banner.isHidden || banner.activeIndex === 0) return;
  // As the head of the coming plan it covers no control: the close mark shows through its gap.
  if (!banner.hasClass('on_plan')) letLeaveBeSeen(banner.activeItem!.element);
  banner.setActive(0);
}

function leaveWhenWipedAway(banner: Container): void {
  // A slow phone begins to slide a little later.
  after(slide + 100, () => {
    if (banner.activeIndex === 0) banner.hide(false);
  });
}

/**
 * With an exercise in front the banner stands over its picture, never over the button that ticks a set; elsewhere above
 * the page's own lower bar. It leaves a check before or after the workout alone, a questionnaire, and who types. The
 * user may go there while it shows.
 */
function keepOutOfTheWay(): void {
  const banner = theBanner();
  if (!banner || banner.isHidden) return look_around.stop();
  if (isOnCheckIn() || is_questionnaire_open || disturbsTyping(banner)) return hideBanner();
  if (areScreensMoving()) return;
  const { element } = banner;
  // On a very tall phone the app's area begins below the screen's edge.
  const own_end = viewport.bounds().top + element.offsetTop + element.offsetHeight;
  const end = Math.min(
    own_end,
    QVApp.workout.noticeRoomEnd(element) ?? lowerBarStart(element, own_end) ?? own_end,
  );
  const [, height = '0'] = element.style.translate.split(' ');
  const next_height = Math.floor(end - own_end);
  if (Number.parseInt(height, 10) !== next_height && !banner.hasClass('arriving')) letMoveBeSeen(banner);
  element.style.translate = `0 ${next_height}px`;
}

/** Where the page's own bar or button begins that stands still at that lower end, if there is one. */
function lowerBarStart(banner: Element, end: number): number | undefined {
  const { x, width } = banner.getBoundingClientRect();
  let bar = document
    .elementsFromPoint(x + width / 2, end - highest_bar / 3)
    .find(element => !banner.contains(element));
  if (!bar || bar.closest('.q-scroll-vertical')) return undefined;
  const isLow = (element: Element) => element.getBoundingClientRect().height <= highest_bar;
  while (bar.parentElement && isLow(bar.parentElement)) bar = bar.parentElement;
  return isLow(bar) ? bar.getBoundingClientRect().top : undefined;
}

function followNotice(): void {
  const banner = theBanner();
  if (!banner || isSignedOut() || is_questionnaire_open) return;
  const { group, detail } = banner.own.notice;
  if (group === 'adaptive_progression_oneoff') {
    openNotice('1');
  } else if (group !== 'timer_completed_oneoff') {
    return QVApp.ui.openTab('insights');
  } else if (QVApp.workout.isTrainingOpen()) {
    // The user may look at something that lies over the training.
    QVApp.ui.openTab('training');
    QVApp.exercises.closeLibrary();
    QVApp.workout.showExercise(Number(detail));
  }
  hideBanner();
}
