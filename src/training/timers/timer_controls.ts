import { QVApp } from '../../app';
import { timer_class } from '../../common/screen/constants';
import { type Content, markup, richText } from '../../platform/markup';
import { type Button, type Description, double_tap, find, showConfirm } from '../../platform/screen';
import { text } from '../../res';
import { countdown, endCountdown, pauseOrGoOn } from './countdown';
import { dial, showPaused } from './timer_face';
import './timer.css';

const between_skips = 2000;

/** Makes the timer sheet, hidden, over the page on which the sets are logged. */
export function createTimerSheet(): void {
  const button = (id: string, handler: (button: Button) => void, content: Content = ''): Description => ({
    type: 'button.ripple',
    id: `exercise_timer_${id}`,
    cls: 'timer_button',
    content,
    handler: pressed => {
      // The next timer has begun, but shows only in a moment: that tap was meant for the one before.
      const seen = find('exercise_timer_container')?.own.timer;
      if (!seen || seen === countdown()?.timer) handler(pressed);
    },
  });
  QVApp.workout.addOverSets({
    type: 'sheet',
    id: 'exercise_timer_container',
    cls: 'exercise_timer_container',
    full_screen: true,
    z: 3,
    show_motion: { kind: 'slide', edge: 'top' },
    hide_motion: { kind: 'slide', edge: 'top' },
    listeners: { show: refreshBar, hide: refreshBar },
    items: [
      { id: 'exercise_timer_header', cls: 'exercise_timer_header', role: 'heading' },
      { id: 'exercise_timer', cls: 'exercise_timer', content: dial },
      { id: 'exercise_timer_next_up', cls: 'in_row exercise_timer_next_up', docked: 'bottom' },
      { id: 'exercise_timer_under_way', cls: 'in_row exercise_timer_under_way', docked: 'bottom' },
      {
        id: 'exercise_timer_buttons',
        cls: 'exercise_timer_buttons',
        docked: 'bottom',
        layout: 'horizontal',
        align: 'center',
        item_defaults: { flex: 1 },
        items: [
          button('disable', askToDisable),
          { ...button('pause', pause), disabled_class: '' },
          button('skip', skip, skipSign()),
        ],
      },
    ],
  });
  showPaused(false);
}

const skipSign = () =>
  markup`<span class="disc ion-fast-forward" role="img" aria-label="${text('buttons_skip')}"></span>`;

/** Over the cards the bar makes way for the timer. The exercise list has no way back to show. */
function refreshBar(): void {
  if (QVApp.workout.areCardsInFront()) QVApp.ui.changeFloatingBar({ hidden: false });
}

function pause(button: Button): void {
  // The second of two quick taps would let the time go on.
  button.disableFor(double_tap.time);
  pauseOrGoOn();
}

function skip(button: Button): void {
  const current = countdown();
  if (!current) return;
  // A second tap would skip what comes next before anybody has read it.
  button.disableFor(between_skips);
  endCountdown(current.timer, 'skipped');
  QVApp.net.reportUsage('timer', 'skip');
}

function askToDisable(): void {
  const asked_for = countdown()?.timer;
  if (!asked_for) return;
  const { type } = asked_for;
  const title = markup`<span class="dialog_icon timer_sign ${timer_class}" aria-hidden="true"></span><br>${richText('dialogs_header_timer_disable')}`;
  const body = markup`${richText('dialogs_body_text_timer_disable_1')}${richText(`basic_words_exercise_${type}`)}${richText('dialogs_body_text_timer_disable_2')}`;
  showConfirm(title, body, answer => {
    if (answer !== 'yes') return;
    // First: what follows in this set still gets its timer.
    endCountdown(asked_for, 'switched_off');
    const setting = `timer_${type}_disabled` as const;
    QVApp.account.saveAccountSetting(setting, 'true');
    // Its switch may be on the page that the user has left open.
    QVApp.settings.renewPage();
    // The next set offers no countdown any more.
    if (type === 'performance') QVApp.workout.fillCards();
    watchkit.setDataPoint(setting, 'true', type === 'performance' ? 'reload_interface' : undefined);
    QVApp.net.reportUsage(`${type}timer`, 'disable');
  });
}
