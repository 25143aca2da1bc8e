import '../../styles/intro_pane.css';
import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import * as stored from '../../common/stored';
import { markup, richText } from '../../platform/markup';
import { Carousel, type Description, the } from '../../platform/screen';

/**
 * How much larger than drawn the first pane shows; undefined outside the experiment. The 130 px of its button then
 * take 37.5 % of a phone's width, but never shrink.
 */
export function firstPaneScale(
  bucket: string | undefined,
  is_tablet: boolean,
  width: number,
): number | undefined {
  if (bucket !== 'wizard_first_pane_adaptive_size_true') return undefined;
  return is_tablet ? 1 : Math.max(1, (width * 0.375) / 130);
}

/** The greeting with the button that leads to the questions. It looks like the page's own first pane. */
export function introPane(): Description {
  const factor = firstPaneScale(stored.ab_test_type.get(), device_type === 'Tablet', window.innerWidth);
  const scale = factor === undefined ? undefined : `scale: ${factor}`;
  return {
    id: 'intro_pane',
    cls: 'intro_pane register_category',
    content: markup`<img class="intro_picture" style="${scale}" src="resources/images/system_icons/visualizations_around_getstarted_nutrition.png" alt="">`,
    items: [
      {
        id: 'firstrun_quorva_logo_container',
        docked: 'top',
        cls: 'intro_logo',
        content: markup`<img id="quorva_logo" src="resources/images/system_icons/quorva_logo_grey.png" width="140" height="32" alt="Quorva">`,
      },
      {
        id: 'first_run_intro',
        cls: 'question_container intro_greeting',
        role: 'heading',
        style: scale,
        content: markup`<b class="highlight_text">${richText('wizard_header_intro_greeting')}</b><br>${richText('wizard_header_intro_nutrition')}`,
      },
      startButton(scale),
      {
        type: 'button.ripple',
        id: 'log_in_button',
        docked: 'bottom',
        cls: 'plaintext_button button_nostyle intro_login',
        text: richText('wizard_login_link'),
        handler: () => {
          QVApp.account.openLogin();
          QVApp.net.reportUsage('wizard', 'tap_go_to_login');
        },
      },
    ],
  };
}

/** Leads to the question where the visitor has left, for a new one to the first. */
function goOnFromLastTime(): void {
  const questions = the('wizard_carousel', Carousel);
  const left_at = questions.items.findIndex(({ id }) => id === stored.questionnaire_page.get());
  questions.setActive(Math.max(1, left_at));
}

function startButton(scale: string | undefined): Description {
  return {
    id: 'first_pane_get_started_button_container',
    cls: 'shrunk_circle primary_button_circle_container intro_start',
    style: scale,
    items: [
      {
        type: 'button.circle',
        id: 'first_pane_get_started_button',
        cls: 'primary_button_circle',
        content: markup`<span id="wizard_button_get_started">${richText('buttons_get_started_twolines')}</span>`,
        handler: () => {
          QVApp.net.reportUsage('wizard', 'circle_button_get_started');
          goOnFromLastTime();
        },
      },
    ],
  };
}
