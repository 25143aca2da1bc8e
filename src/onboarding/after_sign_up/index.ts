export { showAppGuide } from './app_guide';
export { showAuthWizardPrompt } from './tests_prompt';
