import { QVApp } from '../app';
import { defineRecord } from '../platform/data';

/** What the questionnaire says about a choice. */
interface PlanExplanation {
  /** The chosen value, such as "male" or "lean". */
  id: string;
  /** The setting that the choice belongs to. */
  type: string;
  text: string;
}

/** Sets what all panes of the questionnaire and the settings' copies of them share. */
export function prepareQuestionnaire(): void {
  QVApp.projected_plan.createPreviewStore();
  defineRecord<PlanExplanation>('Register_Info', {
    // Several settings have a choice "1".
    id_field: 'key',
    fields: { id: 'text', type: 'text', text: 'text' },
  });
}
