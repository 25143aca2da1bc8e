import { app_horizontal_version, current_lang, device_type, os_version, user_id } from '../common/device';
import { app_store_name } from '../common/screen/constants';
import { showBasicError } from '../common/screen/dialogs';
import { spectrumRow } from '../common/screen/spectrum_row';
import * as stored from '../common/stored';
import './feedback.css';
import { QVApp } from '../app';
import { contentText, markup, richText, trusted } from '../platform/markup';
import { phone } from '../platform/phone';
import {
  type Component,
  create,
  type Description,
  find,
  MessageBox,
  the,
  viewport,
} from '../platform/screen';
import { TextArea } from '../platform/screen/fields/text_field';
import { after, type Task } from '../platform/tasks';
import { type TextKey, text } from '../res';
import { changeInPlace, panel_id } from './panel_place';
import { showRatingStep } from './rating_step';

const to_left = { kind: 'slide', edge: 'left' } as const;

/** Asks for a rating in a box over the screen. */
export function askForAppRating(): void {
  if (find(panel_id)) return;
  viewport.add(
    create(MessageBox, {
      id: panel_id,
      cls: 'feedback_panel',
      spoken_name: text(rateHeader()),
      items: [feedbackPage('dialog')],
      buttons: [{ type: 'button', item_id: 'close', text: richText('buttons_close') }],
    }),
  );
}

/** The pane that takes a rating and then a review or a message: for the "dialog", or as a page of the "settings". */
export function feedbackPage(source: 'settings' | 'dialog' = 'settings'): Description {
  const is_rated = stored.rate_us.isOn();
  const has_stars = current_lang !== 'en';
  const is_dialog = source === 'dialog';
  return {
    id: 'feedback',
    cls: `register_category feedback_${has_stars ? 'five' : 'three'}_stars`,
    items: is_rated
      ? [question('feedback_rate_header', 'settings_feedback_request'), messageForm(source)]
      : [
          question('feedback_rate_header', is_dialog ? rateHeader() : 'settings_header_rate_quorva'),
          has_stars ? starRow() : faceRow(),
          reviewButton(source),
          !is_dialog && question('feedback_input_question', 'dialogs_header_feedback'),
          { ...messageForm(source), hidden: is_dialog },
        ],
  };
}

function rateHeader(): TextKey {
  const is_about_workout = app_horizontal_version !== 'nutrition' && QVApp.ui.isAt('training');
  return is_about_workout ? 'settings_header_rate_workout' : 'settings_header_rate_quorva';
}

function question(id: string, key: TextKey): Description {
  return {
    id,
    cls: 'question',
    role: 'heading',
    content: markup`<div class="question_container">${richText(key)}</div>`,
  };
}

function starRow(): Description {
  const values = ['1', '2', '3', '4', '5'];
  return spectrumRow({
    type: 'feedback_stars',
    question: text(rateHeader()),
    icons: values.map(() => 'ion-star-outline'),
    values,
    texts: values.map(() => ''),
    choose: rate,
    button_cls: 'button_light_background button_circle_icononly',
  });
}

function faceRow(): Description {
  return spectrumRow({
    type: 'feedback_stars',
    question: text(rateHeader()),
    icons: ['empty', 'qv-icon-face-sad', 'qv-icon-face-neutral', 'qv-icon-face-smile', 'empty'],
    values: ['0', '1', '3', '5', '100'],
    texts: [richText('basic_words_dislike'), richText('basic_words_like')],
    choose: rate,
  });
}

/** Leads to the review in the store, after a top rating. */
function reviewButton(source: 'settings' | 'dialog'): Description {
  const ending = current_lang === 'zh' && richText('settings_rate_on_2');
  return {
    type: 'button.ripple',
    id: 'feedback_rate_app',
    cls: 'single_button primary_button',
    hidden: true,
    text: markup`${richText('settings_rate_on')}${trusted(app_store_name)}${ending}`,
    handler: () => {
      QVApp.net.reportUsage('feedback', 'rate_app');
      phone.report.askReview(user_id ?? '');
      if (source === 'dialog') the(panel_id).hide(false);
      else askForMessage();
    },
  };
}

function messageForm(source: 'settings' | 'dialog'): Description {
  return {
    id: 'feedback_input',
    items: [
      { type: TextArea, id: 'feedback_field', label: richText('dialogs_header_feedback') },
      {
        type: 'button',
        item_id: 'submit',
        cls: 'single_button primary_button',
        text: richText('buttons_submit'),
        handler: (button: Component) => void sendMessage(button, source),
      },
    ],
  };
}

let next_step: Task | undefined;

/** Acts on a rating from "1" to "5": the best leads to the store, any other to a message to us. */
export function rate(rating: string): void {
  console.info(`[FUNCTION] determineFeedbackInterface (text: ${rating})`);
  stored.rate_us.set();
  // Who has hit the wrong one taps again.
  next_step?.cancel();
  next_step = after(1000, () => {
    if (rating !== '5') {
      if (find('feedback_stars')) askForMessage();
    } else if (stored.android_user_notreviewed.get() === 'YES')
      watchkit.displayReviewController(showRatingStep);
  });
}

/** The form takes the place of the rating. */
function askForMessage(): void {
  changeInPlace(() => {
    the('feedback_stars').hide();
    the('feedback_rate_app').hide();
    the('feedback_input').show();
    find('feedback_input_question')?.hide();
    const header = find('feedback')?.query('.question_container');
    if (header) header.innerHTML = contentText(richText('settings_feedback_request'));
  });
}

async function sendMessage(button: Component, source: 'settings' | 'dialog'): Promise<void> {
  const field = find('feedback_field', TextArea);
  const message = field?.getValue() ?? '';
  if (!field || !message.trim()) return;
  button.setDisabled(true);
  const is_sent = await sendFeedback(message, source);
  button.setDisabled(false);
  if (!is_sent) return showBasicError();
  field.setValue('');
  field.setPlaceHolder(text('settings_feedback_thanks'));
  if (source === 'dialog') after(750, () => find(panel_id)?.hide(to_left));
}

/** The last message that got no answer: the same goes again under its number, and reaches us once. */
let unanswered: ReturnType<typeof feedbackForm> | undefined;

/** Sends a message to us, and once more when no reply comes. False where nobody has answered that it is there. */
async function sendFeedback(message: string, source: 'settings' | 'dialog'): Promise<boolean> {
  if (unanswered?.body_message !== message) unanswered = feedbackForm(message, source);
  const form = unanswered;
  const send = () => QVApp.net.post('feedback_mailer', form);
  const reply = await send();
  const { ok } = reply.status === 0 ? await send() : reply;
  if (ok) unanswered = undefined;
  return ok;
}

function feedbackForm(body_message: string, source: 'settings' | 'dialog') {
  return {
    ...QVApp.net.numbered('feedback'),
    ...QVApp.net.commonFields(),
    body_message,
    os_type: phone.device.system,
    device_type,
    os_version,
    source,
  };
}
