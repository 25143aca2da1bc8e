export { openGuide } from './app_guide';
export { askForTests } from './tests_prompt';
