import { device_type } from '../../common/device';
import { flags } from '../../common/device/flags';
import { back_rank } from '../../common/screen/back_rank';
import * as stored from '../../common/stored';
import { is_check_shown } from '../session/session';
import './training_screen.css';
import { QVApp } from '../../app';
import { type Component, type Container, type Description, find, viewport } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { cardChanged, cardTurned } from './exercise_cards';
import { dressForDay, endSession, followSession } from './followed_session';
import { exerciseList } from './list/exercise_list';
import { isStartHeld } from './pages/start_page';
import { markPageInFront } from './screen_parts';
import { finishEditing } from './sets/set_editor';
import { trainingHeader } from './training_header';
import { showBarOfPage, trainingPageChanged } from './training_pages';
import { leaveTraining } from './way_back';

let was_opened = false;

/**
 * Builds the empty training screen in the main view: exercise list, exercise cards, and the information on the
 * exercise in front. A phone shows one of them at a time, a tablet all side by side.
 */
export function buildTrainingScreen(): void {
  if (!was_opened && !QVApp.nutrition.isNutritionOpen()) {
    QVApp.nutrition.returnToDay();
  }
  was_opened = true;
  followSession();
  QVApp.nutrition.closeNutrition();
  const is_focused = flags.exercise_card_protocol_focused;
  const pages = [menuPage(), ...(is_focused ? [] : [cardsPage()]), informationPage()];
  const screen = QVApp.ui.showExperience(device_type === 'Tablet' ? sideBySide(pages) : oneAtATime(pages));
  if (is_focused) viewport.add({ ...cardsPage(), hidden: true, laid_over: true, full_screen: true });
  dressForDay();
  if (screen) openFirstPage(screen);
  // Takes longer than the whole list, for the first number format of a page; for a user who types sooner it is made then.
  after(1000, () => QVApp.ui.prepareKeypad());
}

/** Whether the main view shows the training screen. */
export function isTrainingOpen(): boolean {
  return find('training_carousel') !== undefined;
}

/** Ends the training screen, for the nutrition to take its place. */
export function closeTraining(): void {
  finishEditing();
  endSession();
  // Where the sets are rows of the information page, the cards stand apart.
  for (const id of ['training_carousel', 'exercises_carousel']) find(id)?.destroy();
  markPageInFront();
  QVApp.ui.hideFloatingDate();
}

const way_back = { rank: back_rank.training, go: leaveTraining };

function oneAtATime(items: Description[]): Description {
  return {
    type: 'carousel.fullscreen',
    id: 'training_carousel',
    back: way_back,
    // A day without a workout has the one page.
    own: { blocks_drag: leadsBesideWorkout },
    items,
    item_defaults: { cls: 'card' },
  };
}

function leadsBesideWorkout(page: Component | undefined): boolean {
  return (
    find('no_workout') !== undefined || isStartHeld() || (page?.id === 'ex_info_sheet' && is_check_shown)
  );
}

function sideBySide(items: Description[]): Description {
  return {
    id: 'training_carousel',
    cls: 'keypad_in_column',
    back: way_back,
    layout: 'horizontal',
    items,
    item_defaults: { cls: 'card', flex: 4 },
  };
}

function menuPage(): Description {
  return {
    id: 'training_menu_carousel_item',
    layout: 'fit',
    items: [
      {
        id: 'training_menu_container',
        cls: 'menu',
        layout: 'fit',
        items: [trainingHeader(), exerciseList()],
      },
    ],
  };
}

function cardsPage(): Description {
  return {
    type: 'carousel.base',
    id: 'exercises_carousel',
    back: { rank: back_rank.open_set, go: () => QVApp.workout.takeBackNewExercise() || finishEditing() },
    direction: 'vertical',
    flex: 5,
    own: { blocks_drag: leadsToNoExercise },
    item_defaults: { cls: 'card' },
    listeners: { turn: cardTurned, activechange: cardChanged },
  };
}

/** A check lies over the cards, or the next one stands in for an exercise that the day doesn't have. */
function leadsToNoExercise(card: Component | undefined): boolean {
  const is_empty = card?.own.card_number !== undefined && card.own.ex_ord === undefined;
  return is_empty || is_check_shown || isStartHeld();
}

function informationPage(): Description {
  return {
    id: 'ex_info_sheet',
    scroll: 'vertical',
    // On a tablet there is no bar; where the sets are rows of this page, their head is the bar.
    items: [device_type !== 'Tablet' && !flags.exercise_card_protocol_focused && informationBar()],
  };
}

/** What can be seen of the bar over that page, but for its way back: so it comes and goes with the page. */
function informationBar(): Description {
  return {
    type: 'toolbar',
    id: 'information_bar',
    docked: 'top',
    cls: 'context_toolbar toolbar_dark_background',
    listeners: {
      initialize: ({ element }: Component) => {
        element.ariaHidden = 'true';
      },
    },
  };
}

/** The training goes on at the page that was left; after a start on the cards, once today's workout has begun. */
function openFirstPage(screen: Container): void {
  screen.setActive(stored.training_active_index.get() ?? 1, false);
  QVApp.checks.prepareChecks();
  showBarOfPage();
  markPageInFront();
  screen.on('activechange', (_, page) => trainingPageChanged(page));
}
