import { QVApp } from '../app';
import { notBuilt } from '../platform/not_built';
import { type Description, find } from '../platform/screen';

export { copyDayToWatch } from './watch_copy';

export function phoneCapabilitiesRequestAuthorization(): void {
  notBuilt('phoneCapabilitiesRequestAuthorization');
}

export function requestAuthorizationDialogAndroid(): void {
  notBuilt('requestAuthorizationDialogAndroid');
}

export function loadHealthKitDataRecurring(_end_of_workout?: boolean): void {
  notBuilt('loadHealthKitDataRecurring');
}

export function loadHealthKitData(): void {
  notBuilt('loadHealthKitData');
}

export function isHealthAuthorized(): void {
  notBuilt('isHealthAuthorized');
}

export function checkHealthOperationsPending(): void {
  notBuilt('checkHealthOperationsPending');
}

export function healthDataSaveBulk(_end_of_workout?: boolean): void {
  notBuilt('healthDataSaveBulk');
}

/** Closes the page for connecting wearables, if it is open. */
export function closeWearables(): void {
  find('wearables_sheet')?.hide();
}

export function loadConnectWearables(_source?: string): Description {
  return QVApp.ui.missingPage('health data');
}

export function showConnectWearableDialog(_source?: string): void {
  notBuilt('showConnectWearableDialog');
}

export function isConnectedToSteps(): boolean {
  notBuilt('isConnectedToSteps');
  return false;
}

export function watchBlockPhoneOperations(_timeout_secs?: number): void {
  notBuilt('watchBlockPhoneOperations');
}
