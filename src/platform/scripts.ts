/**
 * Runs a script that ships with the app and holds nothing but a table. Scripts run in the order of these calls,
 * whichever arrives first. Settles also when there is no such script.
 */
export function loadScript(address: string): Promise<void> {
  return new Promise(resolve => {
    const script = document.createElement('script');
    script.async = false;
    script.src = address;
    script.onload = script.onerror = () => resolve();
    document.head.append(script);
  });
}
