/** Names a device without an account, and reports it. The code comes after the first pane. */
export function loadPreAuthTmp(): void {
  void import('./device_profile').then(({ nameDevice }) => nameDevice());
}
