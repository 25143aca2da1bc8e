import { readStored } from '../platform/storage';

/** Whether both the wearable's account and the phone's health platform give their data. */
export function isConnectedToAllData(): boolean {
  return readStored('fitbit') === 'connected' && Boolean(readStored('health_data_authorized'));
}
