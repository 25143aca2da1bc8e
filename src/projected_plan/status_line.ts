import './status_line.css';
import { standard_ripple_delay } from '../common/screen/constants';
import { markup, richText } from '../platform/markup';
import { type Component, type Description, find, say, the } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';
import { type TextKey, text } from '../res';
import { settingText } from './clue_text';
import { type Answer, type ComingPlan, coming_plan } from './coming_plan';
import { hasStatusLine } from './rooms';
import { turnPicture } from './setting_picture';

/** In ms: so long after the first reply the line comes, and so long after that its picture moves. */
const arrival = 300;
const picture_arrival = 600;
/** An answer is seen for a moment before it says that the plan is being made. */
const time_to_see = 319 + standard_ripple_delay;

const arrives = new RestartableTask(bringUp, arrival);
const works = new RestartableTask(showWork, time_to_see);

/** Says over the preview of a questionnaire what was answered last, and whether the plan is being made. */
export function drawStatusLine(now: ComingPlan, before: ComingPlan): void {
  if (isUp(now) !== isUp(before)) return isUp(now) ? arrives.start() : takeDown(before);
  if (!isUp(now)) return;
  const is_new = now.answer !== before.answer || now.is_at_work !== before.is_at_work;
  if (is_new && !arrives.isPending) showAnswer(now.answer!, now.is_at_work);
}

/** Elsewhere the insights have a banner of that name. */
function lineOf(answer?: Answer): Component | undefined {
  return answer?.room.host.findInside('notification_banner');
}

function isUp({ answer, plan }: ComingPlan): boolean {
  return answer !== undefined && plan !== undefined && hasStatusLine(answer.room);
}

function takeDown({ answer }: ComingPlan): void {
  arrives.cancel();
  works.cancel();
  lineOf(answer)?.hide();
}

function showAnswer(answer: Answer, is_at_work: boolean): void {
  showTitle('workout_your_projected_regimen', answer);
  setWorking(false);
  // Of an earlier question it says no more.
  if (is_at_work && answer.type) works.start();
  else {
    works.cancel();
    turnPicture(answer);
  }
}

function bringUp(): void {
  const { answer } = coming_plan;
  if (!answer || answer.room.host.isDestroyed) return;
  find('notification_banner')?.destroy();
  answer.room.host.add(statusLine());
  showTitle('workout_your_projected_regimen', answer);
  // Once: with each answer it would come between the user and the next question.
  say(text('workout_your_projected_regimen'));
  turnPicture(answer, picture_arrival);
}

function statusLine(): Description {
  return {
    id: 'notification_banner',
    cls: 'plan_status',
    laid_over: true,
    hide_motion: { kind: 'fade', duration: 125 },
    items: [
      {
        id: 'new_notification_status',
        cls: 'plan_change_notification',
        layout: 'horizontal',
        align: 'center',
        items: [
          { id: 'notification_icon_status', cls: 'disc plan_sign notification_icon' },
          { id: 'notification_text_status', cls: 'notification_text' },
        ],
      },
    ],
  };
}

function showWork(): void {
  const { answer } = coming_plan;
  if (!answer) return;
  showTitle(`basic_words_${answer.work}`, answer);
  setWorking(true);
  turnPicture(answer);
}

function setWorking(is_at_work: boolean): void {
  lineOf(coming_plan.answer)?.toggleClass('at_work', is_at_work);
}

function showTitle(title: TextKey, answer: Answer): void {
  the('notification_text_status').setContent(markup`${richText(title)}${settingText(answer)}`);
}
