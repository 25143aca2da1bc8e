import { QVApp } from '../../app';
import { richText } from '../../platform/markup';
import { type Description, find, viewport } from '../../platform/screen';
import type { TextKey } from '../../res';
import { addQuestionnaire } from '../questionnaire/containers';
import { offerWayOn } from '../questionnaire/way_on';
import { guidePage } from './guide_page';

/** Fetches the first fitness tests, each with a word before it, and gives the way to open them. */
export async function prepareTests(): Promise<() => void> {
  // The first answer makes room for the coming plan at once.
  await QVApp.projected_plan.prepareDrawing().catch(() => {});
  const level_tests = await QVApp.fitness_tests.builtInTests();
  const [first, ...others] = [
    ...['847', '854'].flatMap(id => [wordBeforeTest(id), QVApp.fitness_tests.builtInTestPage(id)]),
    ...level_tests.flatMap(page => [wordBeforeTest(page.own!.test_id!), page]),
    lastWord(),
  ];
  return () => openTests(first!, others);
}

/** Leads through the tests. Every one may be left out. */
function openTests(first: Description, others: Description[]): void {
  find('wizard_carousel_sheet')?.destroy();
  viewport.add({
    type: 'sheet.fullscreen.nodestroy',
    id: 'wizard_carousel_sheet',
    z: 290,
    // It comes to light as the question before it leaves.
    show_motion: false,
    hide_motion: { kind: 'slide', edge: 'left' },
  });
  const panes = addQuestionnaire('wizard_carousel_sheet', others, first);
  offerWayOn();
  QVApp.net.reportUsage('wizard', `carousel_location_${panes?.activeItem?.id}`);
}

/** Says what the next test is good for. */
function wordBeforeTest(fit_test_id: string | number): Description {
  return guidePage({
    id: `fit_test_prep_${fit_test_id}`,
    picture: `fit_test_visual_${fit_test_id}`,
    body: richText(`fit_test_prep_body_${fit_test_id}` as TextKey),
  });
}

function lastWord(): Description {
  return guidePage({
    id: 'wizard_final_panel',
    picture: 'dumbbell',
    body: richText('wizard_premium_final_panel_body'),
  });
}
