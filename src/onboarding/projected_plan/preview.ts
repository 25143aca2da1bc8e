export { clueText } from './clue_text';
export { walkToPlan } from './plan_walk';
export { placePreview } from './preview_panel';
export { settingPicture } from './setting_picture';
