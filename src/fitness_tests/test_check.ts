import './test_check.css';
import { QVApp } from '../app';
import { hideNextButton, showNextButton } from '../common/screen/next_button';
import { roundChoices } from '../common/screen/round_choices';
import * as stored from '../common/stored';
import { readNamed } from '../common/stored/stored_by_name';
import { findStore } from '../platform/data';
import { parseList } from '../platform/json';
import { markup, richText } from '../platform/markup';
import { Container, type Description, find } from '../platform/screen';
import { after } from '../platform/tasks';
import { testPage } from './test_page';
import type { FitnessTest } from './test_records';

/** The tests of the day that are still to be taken, by id and in order. */
let open_tests: string[] = [];

const check = () => find('adaptive_testing_holder', Container);

/** Offers the day's tests before the workout, from the first one on. */
export function openDueTests(): void {
  open_tests = storedTests();
  const store = findStore<FitnessTest>('fitness_tests_adaptive');
  if (store?.count() === 0) store.replaceAll(storedList('fitness_tests_adaptive'));
  if (check()) return;
  QVApp.checks.addTestCheck({
    layout: 'fit',
    cls: 'test_check above_way_on',
    items: [intro()],
    listeners: {
      show: offerWayOn,
      destroy: QVApp.preferences.followAnswers({ answered: offerWayOn }),
    },
  });
}

function storedList(name: 'fitness_tests_adaptive' | 'tests_today'): object[] {
  return parseList(readNamed(name)).filter(entry => entry instanceof Object);
}

function storedTests(): string[] {
  const tests = storedList('tests_today').flatMap(entry => Object.entries(entry));
  return tests.filter(([, status]) => Number(status) === 0).map(([id]) => id);
}

function intro(): Description {
  return {
    cls: 'test_check_intro',
    layout: 'vertical',
    scroll: 'vertical',
    items: [
      {
        id: 'fitness_tests_prompt_header',
        cls: 'question_container',
        role: 'heading',
        content: markup`<span class="test_flask"></span>${richText('fitness_tests_intro')}`,
      },
      roundChoices(
        'fitness_tests_prompt',
        false,
        [
          { value: '1', icon: 'ion-ios-flask', label: 'fitness_tests_continue' },
          { value: '2', icon: 'ion-fast-forward', label: 'fitness_tests_skip' },
        ],
        value => (value === '1' ? openNextTest() : QVApp.checks.hideCheck(true)),
      ),
    ],
  };
}

/** So long the page of a test that was taken stays, in ms. */
const turning_time = 500;

/** Goes on to the next of the day's tests, after the given one was taken; from the last one to the workout. */
function openNextTest(taken_test?: string | number): void {
  open_tests = open_tests.filter(id => id !== String(taken_test));
  const [next] = open_tests;
  if (next === undefined) return endTests();
  const test = findStore<FitnessTest>('fitness_tests_adaptive')?.find('id', Number(next))?.data();
  // It was due this morning. Since then the user spares a joint that it loads.
  if (!test) return openNextTest(next);
  QVApp.projected_plan.leaveAnswers('check');
  after(taken_test === undefined ? 1 : turning_time, () => showTest(test));
}

function showTest(test: FitnessTest): void {
  const page = check();
  if (!page) return;
  page.own.test_name = test.name.trim();
  page.toggleClass('wizard_next_button_container_finish', open_tests.length === 1);
  page.replaceItems([testPage(test)]);
  // Not before: a user of a screen reader goes on from there, and would be led to the old question.
  hideNextButton();
  QVApp.workout.showBarOfPage();
  offerWayOn();
}

/** A user who knows the answer, maybe from an earlier time, can go on with it. */
function offerWayOn(): void {
  const page = check();
  const shownTest = () => page?.pages[0]?.own.test_id;
  const is_answered = QVApp.preferences.preferenceText(String(shownTest())) !== undefined;
  if (!page || !is_answered || QVApp.checks.checkPage() !== page) return;
  showNextButton(page, () => openNextTest(shownTest()));
}

function endTests(): void {
  QVApp.workout.completeCheck('adaptive_testing_holder');
  QVApp.checks.hideCheck(true);
  // The user can take them again, once the last one has slid away.
  const all = storedList('tests_today').flatMap(Object.keys);
  stored.tests_today.set(JSON.stringify(all.map(id => ({ [id]: 0 }))));
  after(1000, () => {
    QVApp.checks.removeTestCheck();
    openDueTests();
  });
}
