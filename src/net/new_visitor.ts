import { withCode } from '../platform/load_once';
/** Names a device without an account, and reports it. The code comes after the first pane. */
export function reportNewDevice(): void {
  withCode(
    () => import('./device_profile'),
    ({ nameDevice }) => nameDevice(),
  );
}
