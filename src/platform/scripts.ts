/** The app's tables, as they lie among its sources: the texts of a language, all or those of a start, and its notices. */
type Table =
  `res/values-${string}/${'' | 'first_' | 'new_user_'}strings` | `resources/big_objects_general/${string}`;

/**
 * Loads a table, a script that assigns a global. Scripts run in the order of these calls, whichever arrives first.
 * Settles also when there is no such script.
 */
export function loadTable(table: Table): Promise<void> {
  return new Promise(resolve => {
    const script = document.createElement('script');
    script.async = false;
    // Screens wait for their texts, and a browser fetches such scripts after all pictures.
    if (table.startsWith('res/')) script.fetchPriority = 'high';
    script.src = addressOf(table);
    script.onload = script.onerror = () => resolve();
    document.head.append(script);
  });
}

/** In a build the page says which version of each folder it goes with. */
function addressOf(table: Table): string {
  const { tables } = document.documentElement.dataset;
  if (!tables) return table;
  const [, folder] = table.split('/').reverse();
  const [, version] = new RegExp(`${folder}:(\\w+)`).exec(tables)!;
  return `assets/${table}-${version}.js`;
}
