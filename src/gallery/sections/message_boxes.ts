import { showAlert, showConfirm } from '../../platform/screen';
import type { Section } from '../section';

export const section: Section = {
  Alert: () => void showAlert('Workout saved', 'Well done. See you on Thursday.'),
  Question: () => void showConfirm('End workout?', 'Two sets are still open.', () => {}),
};
