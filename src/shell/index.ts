import { QVApp } from '../app';

export {
  all_languages_supported,
  primary_languages_supported,
  secondary_alpha_languages_supported,
  secondary_languages_supported,
} from '../platform/languages';
export { loading, loadingForGood, loadingStopped } from './busy_mask';
export * from './constants';
export { setViewedDay, todays_date, todays_date_real } from './days';
export {
  amazon_store,
  app_horizontal_version,
  app_type,
  app_type_scope,
  current_country,
  current_lang,
  device_height,
  device_lang,
  device_type,
  device_width,
  language,
  locale_uppercase,
  mobile_version,
  os_version,
  setUserId,
  time_zone,
  time_zone_raw,
  user_id,
} from './device';
export { clearStartPage, hideHardcodedInterface } from './first_pane';
export * from './flags';
export { hardAppReload } from './lifecycle';
export { deferUntilPlugins, loadNativeScripts } from './plug_ins';
export { setCorrectView, setCorrectViewCore } from './router';
export * from './small_functions';
export { hardCodeLocalStorage } from './stored_defaults';
export { user_touching_screen } from './touches';

/** Opens the primer of the intro lessons. */
export function showQuorva101(): void {
  QVApp.notifications.viewFullNotificationOneOff('184', true);
  QVApp.net.storeSQMData('notifications', 'click_quorva_101', '', true);
}

/** Opens the insights tab's dashboard; its charts load with it. */
export function loadDashboardScripts(type?: string): void {
  QVApp.dashboard.loadDashboard(type);
}
