import { device_type } from '../common/device';
import { defineRecord } from '../platform/data';
import { createProjectedPlanStore } from './projected_plan';

/** What the questionnaire says about a choice. */
interface PlanExplanation {
  /** The chosen value, such as "male" or "lean". */
  id: string;
  /** The setting that the choice belongs to. */
  type: string;
  text: string;
}

/** The padding of a questionnaire card, and of one whose content reaches the lower edge. */
export let paddingDefaultVar = '';
export let paddingDefaultVarNoBottom = '';

/** Sets what all panes of the questionnaire and the settings' copies of them share. */
export function prepareQuestionnaire(): void {
  const is_tablet = device_type === 'Tablet';
  paddingDefaultVar = is_tablet ? '16 30% 100 30%' : '20 16 150 16';
  paddingDefaultVarNoBottom = is_tablet ? '16 30% 0 30%' : '20 16 0 16';
  createProjectedPlanStore();
  defineRecord<PlanExplanation>('Register_Info', {
    // Several settings have a choice "1".
    id_field: 'key',
    fields: { id: 'text', type: 'text', text: 'text' },
  });
}
