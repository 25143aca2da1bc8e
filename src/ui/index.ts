export { getNumpad as loadNumPad } from '../platform/screen';
export {
  checkConnection,
  closeTimerBlockedMessage,
  showProtocolBlockedMessage,
  showTimerBlockedMessage,
} from './blocked_messages';
export { defineOwnClasses } from './component_classes';
export {
  loadDateHeaderBackwardButton,
  loadDateHeaderForwardButton,
  loadDateHeaderTextObject,
  removeFloatingDate,
  showFloatingDate,
} from './date_header';
export { mainView, noteExperience, showExperience } from './experience';
export { modifyFloatingBackButton } from './floating_bar';
export { loadCommonElements, showNavigationBar } from './main_view';
export {
  goToTopLevel,
  markInsightsTab,
  openTab,
  showInsightCount,
} from './navigation';
export { openLate } from './open_late';
export { isAt, type Opened, opened, type Tab } from './opened';
export { type Spot, whenFree } from './quiet_moment';
export { nameSharedTexts } from './shared_texts';
export { fitSheets, getHeightSheetWithNav, navigationBarHeight } from './sheet_height';
export {
  circleIcon,
  contextBar,
  loadContextBackButton,
  loadEmptyButtonLeft,
  loadEmptyButtonRight,
  loadEmptyButtonRightNoClass,
  loadToolbar,
} from './toolbars';
