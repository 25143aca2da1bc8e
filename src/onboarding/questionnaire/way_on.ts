import { QVApp } from '../../app';
import { showNextButton } from '../../common/screen/next_button';
import { Carousel, Container, find } from '../../platform/screen';
import { after } from '../../platform/tasks';

/** The answer is marked before it is measured where that stands. In ms, two frames. */
const marking_time = 32;

/** Offers the way on from a question that was answered now. */
export function offerWayOn(): void {
  showWayOn();
  after(marking_time, keepAnswerInSight);
}

/** Shows the way on to the next question. */
export function showWayOn(): void {
  const host = find('register_tab', Container) ?? find('wizard_carousel_sheet', Container);
  if (find('wizard_carousel') && host) showNextButton(host, goOn, true);
}

/** On a small screen the way on takes the place of the last options. */
function keepAnswerInSight(): void {
  const pane = find('wizard_carousel', Carousel)?.activeItem;
  const answer = pane?.query('.q-selected, .image_button_selected, :focus');
  answer?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
}

function goOn(): void {
  const questionnaire = find('wizard_carousel', Carousel);
  const tests = find('wizard_carousel_sheet');
  const page = questionnaire?.activeItem?.own;
  if (page?.lacksAnswer?.()) return;
  if (tests && questionnaire?.activeIndex === questionnaire?.lastIndex) tests.hide();
  else questionnaire?.next();
  QVApp.net.reportUsage('wizard', 'tap_next_button');
}
