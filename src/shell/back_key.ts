import { QVApp } from '../app';
import { loading, loadingStopped } from '../common/busy_mask';
import { app_horizontal_version, device_type } from '../common/device';
import { findStore } from '../platform/data';
import { phone } from '../platform/phone';
import { type Component, Container, find, getNumpad, openBoxes, withClass } from '../platform/screen';
import { readStored } from '../platform/storage';
import { after } from '../platform/tasks';

interface Exercise {
  ex_ord: number;
  protocol_type: string;
}

/** The form of the set that is being edited on the exercise card in front. */
interface OpenSetForm {
  form: Component;
  position: number;
  protocol_type: string;
  card_number: number;
}

const carousel = (id: string): Container | undefined => find(id, Container);

function isShown(id: string): boolean {
  return find(id)?.isHidden === false;
}

function isNutritionEdition(): boolean {
  return app_horizontal_version === 'nutrition';
}

function goToTopLevel(): void {
  if (isNutritionEdition()) QVApp.ui.clickNutritionNav();
  else QVApp.ui.clickTrainingNav();
}

function findOpenSetForm(): OpenSetForm | undefined {
  const card = carousel('exercises_carousel')?.activeItem;
  const store = findStore<Exercise>('exercises_store');
  if (!card || !store || !find('training_carousel') || find('no_workout') || find(0)) return undefined;
  const { card_number, ex_ord } = card.own;
  const exercise = Number.isNaN(Number(ex_ord ?? Number.NaN)) ? undefined : store.find('ex_ord', ex_ord);
  const form = find(`perf_inputs${card_number}`);
  if (!exercise || !form || form.isHidden) return undefined;
  return {
    form,
    card_number,
    position: store.indexOf(exercise),
    protocol_type: exercise.get('protocol_type'),
  };
}

/** Closes every message box; the terms that a sign-up waits for have their own way out. */
function closeBoxes(): boolean {
  const boxes = openBoxes().filter(box => !box.hasClass('terms_privacy_panel'));
  for (const box of boxes) box.close('');
  return boxes.length > 0;
}

/** One press goes one step back: it closes what lies on top, turns a page back, or leaves the app at the bottom. */
export function onBackKeyDown(): void {
  const closed_boxes = closeBoxes();
  // The bar hides while the phone's keyboard is up.
  find('main_navbar')?.show(false);
  if (closed_boxes) return;
  const step = steps.find(({ when }) => when());
  if (step) return step.back();
  const set_form = findOpenSetForm();
  if (set_form) leaveSetForm(set_form);
  else leaveExperience();
}

const steps: readonly { when: () => unknown; back: () => void }[] = [
  { when: () => find('app_guide_carousel'), back: leaveGuide },
  { when: () => find('auth_wizard_prompt'), back: leaveWizardPrompt },
  { when: () => isShown('numfielditem'), back: () => getNumpad().dismiss() },
  {
    when: () => find('notification_expanded_oneoff'),
    back: () => QVApp.notifications.hideFullNotificationOneOff(),
  },
  {
    when: () => find('ex_add_sheet') && find('training_carousel'),
    back: () => find('ex_add_sheet')?.hide(),
  },
  { when: () => isShown('contextmenu'), back: leaveInsights },
  { when: () => isShown('training_settings'), back: leaveSettings },
  { when: () => isShown('dashboard'), back: goToTopLevel },
  { when: () => find('terms_sheet'), back: () => find('terms_sheet')?.hide() },
  {
    when: () => withClass('terms_privacy_panel').length > 0,
    back: () => withClass('terms_privacy_panel')[0]?.destroy(),
  },
  { when: () => find('login_container'), back: leaveLogin },
  { when: () => find('wizard_carousel'), back: leaveWizardPane },
];

function leaveGuide(): void {
  const guide = carousel('app_guide_carousel');
  if (guide && guide.activeIndex > 0) return guide.previous();
  find('app_guide_page')?.destroy();
  find('auth_wizard_prompt')?.destroy();
}

function leaveWizardPrompt(): void {
  if (!QVApp.account.registerAccount) return find('auth_wizard_prompt')?.destroy();
  QVApp.onboarding.showAppGuide();
  const guide = carousel('app_guide_carousel');
  guide?.setActive(guide.pages.length - 1);
}

function leaveInsights(): void {
  if (find('contextmenu')?.hasClass('notification_list_expanded'))
    QVApp.notifications.closeFullNotification();
  else goToTopLevel();
}

function leaveSettings(): void {
  const contents = carousel('training_settings_contents');
  if (device_type === 'Tablet' || !contents || contents.activeIndex === 0) goToTopLevel();
  else contents.previous();
}

function leaveLogin(): void {
  find('login_container')?.destroy();
  QVApp.onboarding.loadWizard();
}

function leaveWizardPane(): void {
  const wizard = carousel('wizard_carousel');
  const sheet = find('wizard_carousel_sheet');
  if (wizard && wizard.activeIndex > 0) return wizard.previous();
  if (!sheet) return phone.app.exit();
  QVApp.onboarding.showAuthWizardPrompt();
  sheet.hide();
}

function leaveSetForm({ form, position, protocol_type, card_number }: OpenSetForm): void {
  if (find('add_ex_protocol_done')) {
    QVApp.workout.hideAddExProtocolInputs(position, protocol_type, card_number);
  } else if (form instanceof Container) {
    for (const field of [...form.items]) field.fire('action');
  }
}

function leaveExperience(): void {
  if (find('nutrition_carousel')) leaveNutrition();
  else if (find('training_carousel')) leaveTraining();
  else if (find('register_tab') || document.body.classList.contains('show_wizard_hardcoded'))
    phone.app.exit();
}

function leaveNutrition(): void {
  const custom_food = find('custom_food_sheet');
  if (custom_food) return custom_food.hide();
  const sheet = find('nutrition_sheet');
  if (sheet && (device_type === 'Tablet' || !sheet.isHidden)) {
    if (find('food_item')) QVApp.nutrition.hideFoodItem();
    else sheet.hide();
    return;
  }
  const nutrition = carousel('nutrition_carousel');
  if (device_type === 'Phone' && nutrition?.activeIndex === 0) nutrition.next();
  else leaveNutritionSection();
}

function leaveNutritionSection(): void {
  const on_dashboard =
    readStored('nutrition_content_location') === 'NutritionDashboard' &&
    !find('nutrition_settings_carousel_item');
  if (on_dashboard) return isNutritionEdition() ? phone.app.exit() : goToTopLevel();
  loading('nutrition_carousel_all');
  // The mask has to show before the work begins.
  after(50, () => {
    QVApp.nutrition.loadNutritionDashboard();
    loadingStopped('nutrition_carousel_all');
    if (device_type === 'Phone') carousel('nutrition_carousel')?.next();
    else goToTopLevel();
  });
}

function leaveTraining(): void {
  const switch_sheet = find('switch_ex_sheet');
  if (switch_sheet) return switch_sheet.hide();
  const training = carousel('training_carousel');
  if (device_type === 'Tablet') return phone.app.exit();
  if (training && training.activeIndex > 0) return training.previous();
  if (find('exercise_more_time_input')) QVApp.timers.setWorkoutCompletedScene();
  else if (isNutritionEdition()) QVApp.ui.clickNutritionNav();
  else phone.app.exit();
}
