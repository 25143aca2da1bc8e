/**
 * Imports a screen's code at the first call. Later calls get it without leaving the task, so that a screen whose code
 * came ahead of its use is there in one step. After a failure the next call tries again.
 */
export function loadOnce<Code>(load: () => Promise<Code>): () => Promise<Code> {
  let loading: Promise<Code> | undefined;
  return () => {
    loading ??= load().catch(error => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
}
