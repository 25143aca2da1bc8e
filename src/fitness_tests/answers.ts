import { QVApp } from '../app';
import { is_questionnaire_open } from '../common/screen/questionnaire';
import { LateCode } from '../platform/late_code';
import { withdrawCheck } from '../training/session/kept';
import { downloadTests, downloadVerdict, offerDueTests, showReachedLevels } from './index';

const { convertWeights } = new LateCode(() => import('./weight_results')).whenThere;

/** What follows from a test that was taken, and what the user gets who wants none. */
export function followAnswers(): void {
  const { completeAnswers, followAnswers, sourcePage } = QVApp.preferences;
  completeAnswers({
    disable_fitness_tests: {
      arrived({ text }) {
        if (text === '0') void offerDueTests();
      },
    },
    // The list has no test that loads a joint which is to be spared.
    joints_exclusion: { arrived: () => downloadTests() },
    fitness_tests: {
      follow: ({ type }) => showReachedLevels(type),
      arrived({ type }) {
        if (QVApp.settings.areSettingsBuilt() && !is_questionnaire_open) downloadVerdict(type);
      },
    },
  });
  void followAnswers({
    arrived() {
      if (sourcePage() !== 'auth_wizard') return;
      withdrawCheck('adaptive_testing_holder');
      void offerDueTests();
    },
    unitsChanged: system => void convertWeights(system),
  });
}
