let loading: Promise<typeof import('./banner')> | undefined;

/** The banner's code, which comes with the first thing it has to say. What is done with it keeps its order. */
export function bannerCode(): Promise<typeof import('./banner')> {
  loading ??= import('./banner').catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
}
