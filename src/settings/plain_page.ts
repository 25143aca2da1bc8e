import { back_rank } from '../common/back_rank';
import { toolbar_background_color } from '../common/constants';
import './plain_page.css';
import { QVApp } from '../app';
import { richText } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { find, viewport } from '../platform/screen';

/** The settings are on the screen. */
export let trainingSettingsHidden = true;

/** Opens the settings: until they are built, one plain page for the account and for feedback. */
export function showTrainingSettings(): void {
  const existing = find('training_settings');
  if (existing) return existing.show();
  notBuilt('settings');
  viewport.add({
    type: 'sheet.fullscreen.nodestroy',
    id: 'training_settings',
    back: { rank: back_rank.settings, go: () => QVApp.ui.goToTopLevel() },
    ...QVApp.ui.getHeightSheetWithNav(),
    show_motion: false,
    hide_motion: false,
    scroll: 'vertical',
    items: [
      {
        type: 'toolbar',
        docked: 'top',
        cls: `context_toolbar ${toolbar_background_color}`,
        title: richText('settings_nav_title_main_list'),
      },
      QVApp.account.loadFeedback(),
      QVApp.account.loadAccountSettings(),
    ],
    listeners: {
      show: () => {
        trainingSettingsHidden = false;
      },
      hide: () => {
        trainingSettingsHidden = true;
      },
    },
  });
}

/** Whether the settings were opened in this run: closed, they stay. */
export function areSettingsBuilt(): boolean {
  return find('training_settings') !== undefined;
}

/** Closes the settings. */
export function showTrainingMain(): void {
  find('training_settings')?.hide();
}
