/**
 * Where a pane is shown: in the first questionnaire, in the one after the sign-up, in the settings, or over the nutrition.
 */
export type PaneHost = 'register' | 'auth_wizard' | 'settings' | 'nutrition';
