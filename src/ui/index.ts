export { theKeypad as prepareKeypad } from '../platform/screen';
export {
  closeTimerMessage,
  requireConnection,
  tellSetIsOpen,
  tellTimerIsRunning,
} from './blocked_messages';
export { defineOwnClasses } from './component_classes';
export {
  dayButton,
  hideFloatingDate,
  showFloatingDate,
  viewedDayText,
} from './date_header';
export { currentPages, mainView, noteExperience, showExperience } from './experience';
export { changeFloatingBar } from './floating_bar';
export { prepareMainView, showNavigationBar } from './main_view';
export {
  markInsightsTab,
  openMainTab,
  openTab,
  showInsightCount,
} from './navigation';
export { openLate } from './open_late';
export { closeAllLayers, closeBoxes, isAt, opened, type Tab } from './opened';
export { isCheckInFront, type Spot, whenUserIsFree } from './quiet_moment';
export { restartApp } from './restart';
export { fitSheets, navigationBarHeight, roomAboveTabs } from './sheet_height';
export { defineTabs } from './tab_screens';
export {
  circleIcon,
  contextBackButton,
  contextBar,
  emptyButtonLeft,
  emptyButtonRight,
  sheetBar,
  unnamedEmptyButton,
} from './toolbars';
export { fillFromPhone, fillWithViewedDay } from './viewed_day';
