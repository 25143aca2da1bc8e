import { timer_class } from '../../common/screen/constants';
import { type Markup, markup, richText } from '../../platform/markup';
import { find, letBeSeen, say, the } from '../../platform/screen';
import { text } from '../../res';
import type { Timer } from '../session/session';
import { timeShown } from './timer_rules';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** What the sheet of the timers shows. */
    timer: Timer;
  }
}

/** A ring that fills once clockwise from the top, around the time left. */
export const dial: Markup = markup`<div class="timer_dial" aria-hidden="true"><div class="timer_half"><i></i></div><div class="timer_half"><i></i></div><i class="timer_end"></i></div><div class="timer_time" role="timer"><span class="timer_digits"></span><span class="timer_unit"></span></div>`;

/**
 * How far its parts are turned at the beginning, in the middle and at the end, in degrees: each half of the line comes out
 * from behind the other side, and its round end goes ahead. Turns are left to the compositor. A line that grew would have
 * the page drawn anew in each frame of a rest.
 */
const turns = {
  '.timer_half > i': [0, 180, 180],
  '.timer_half + .timer_half > i': [0, 0, 180],
  '.timer_end': [0, 180, 360],
};

/** Each is about a pixel of the ring. In a long rest no frame is drawn of what nobody could see. */
const steps = 1500;

let turning: Animation[] = [];

/** Turns the ring as a timer of so many seconds goes on from here. */
export function turnDial(elapsed_ms: number, scale: number, is_paused = false): void {
  for (const part of turning) part.cancel();
  const duration = Math.max(1, scale * 1000);
  turning = Object.entries(turns).flatMap(([part, degrees]) => {
    const transform = degrees.map(angle => `rotate(${angle}deg)`);
    const timing = { duration, easing: `steps(${steps})`, fill: 'forwards' } as const;
    return find('exercise_timer')?.query(part)?.animate({ transform }, timing) ?? [];
  });
  for (const part of turning) {
    part.currentTime = Math.min(elapsed_ms, duration);
    if (is_paused) part.pause();
  }
}

/** Writes the seconds left of a timer whose full time decides the form, such as 1:30 or 45. */
export function drawTime(seconds: number, total: number): void {
  const left = Math.max(0, Math.round(seconds));
  const dial = find('exercise_timer');
  const { time, unit, is_plain } = timeShown(left, total);
  const digits = dial?.query('.timer_digits');
  const label = dial?.query('.timer_unit');
  if (!dial || !digits || !label) return;
  digits.textContent = time;
  label.innerHTML = text(unit);
  dial.toggleClass('timer_seconds', is_plain);
  dial.toggleClass('timer_long', total >= 600);
}

/** Says what the timer is for and how long it still runs: "Rest for 45 seconds". */
export function sayTimer(): void {
  const parts = ['#exercise_timer_header', '#exercise_timer .timer_digits', '#exercise_timer .timer_unit'];
  const sheet = find('exercise_timer_container');
  say(parts.map(part => sheet?.query(part)?.textContent).join(' '));
}

/** Writes what the timer is for, and what its buttons do. Its ground says from afar whether to work or to breathe. */
export function labelTimer(timer: Timer): void {
  const { title, type, is_easy } = timer;
  const sheet = find('exercise_timer_container');
  // The next timer takes the sheet of the one before.
  if (sheet && sheet.own.timer !== timer) {
    letBeSeen(sheet.element);
    sheet.own.timer = timer;
  }
  sheet?.toggleClass('timer_effort', !is_easy);
  find('exercise_timer_header')?.setContent(title);
  find('exercise_timer_disable')?.setContent(
    markup`<span class="${timer_class}" aria-hidden="true"></span><span>${richText(`timer_disable_${type}`)}</span>`,
  );
}

/** Shows whether the time stands still, and on the pause button what it does next. */
export function showPaused(is_paused: boolean): void {
  const button = find('exercise_timer_pause');
  if (!button) return;
  the('exercise_timer').toggleClass('timer_paused', is_paused);
  button.setContent(
    markup`<span class="disc ${is_paused ? 'ion-play' : 'ion-pause'}" aria-hidden="true"></span>`,
  );
  button.element.ariaLabel = text(is_paused ? 'buttons_resume' : 'buttons_pause');
}
