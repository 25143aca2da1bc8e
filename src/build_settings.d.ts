/** What differs between builds of the app: a setting of another name is a typing error. */
interface ViteTypeOptions {
  strictImportMetaEnv: unknown;
}

interface ImportMetaEnv {
  /** The edition in the stores, a key of `common/device/editions.ts`. */
  readonly VITE_EDITION?: import('./common/device/editions').EditionKey;
  readonly VITE_COACHING_SERVER?: string;
  readonly VITE_MEDIA_SERVER?: string;
  /** The page that shared workouts lead to. */
  readonly VITE_WEB_ADDRESS?: string;
  /** The app to Google. */
  readonly VITE_GOOGLE_CLIENT_ID?: string;
  /** Lets anybody make up an account, where the server believes them all. */
  readonly VITE_SIMULATED_GOOGLE?: 'yes';
}
