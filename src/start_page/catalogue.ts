/** Runs a script of the app's texts. They run in the order of these calls, whichever arrives first. */
function loadScript(address: string): Promise<void> {
  return new Promise(resolve => {
    const script = document.createElement('script');
    script.async = false;
    script.src = address;
    // Without a translation the app speaks English.
    script.onload = script.onerror = () => resolve();
    document.head.append(script);
  });
}

/** Loads the texts of a language, and the English ones that stand in where a translation lacks one. */
export async function loadCatalogue(current_lang: string): Promise<void> {
  const english = loadScript('res/values-en/strings').then(() => {
    globalThis.s_en = globalThis.s;
  });
  await Promise.all([english, current_lang !== 'en' && loadScript(`res/values-${current_lang}/strings`)]);
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    element.textContent = globalThis.s?.[element.dataset.text!] ?? '';
  }
}
