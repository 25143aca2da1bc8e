import { after } from './tasks';

export interface Reply {
  /** A reply with a success status arrived whole and in time. */
  ok: boolean;
  /** The HTTP status, 0 when no reply came. */
  status: number;
  text: string;
}

/** What a form sends, by the names of its fields. A missing value goes as an empty field. */
export type Form = Record<string, string | number | boolean | null | undefined>;

interface RequestOptions {
  /** POST when there is a form, else GET. */
  method?: 'GET' | 'HEAD' | 'POST';
  /** Sent form-encoded. */
  form?: Form;
  /** In ms, for the whole reply. */
  timeout?: number;
  /** Whether cookies go along. Left out: to the app's own origin only. */
  credentials?: boolean;
  /** Lets the request outlive the page. */
  keepalive?: boolean;
}

/** Sends one request. Never rejects: every failure is a reply that is not ok. */
export async function send(address: string, options: RequestOptions = {}): Promise<Reply> {
  const { form, timeout = 8000, credentials, keepalive } = options;
  const abort = new AbortController();
  const limit = after(timeout, () => abort.abort());
  try {
    const response = await fetch(address, {
      method: options.method ?? (form ? 'POST' : 'GET'),
      body: form && encodeForm(form),
      credentials: credentials === undefined ? 'same-origin' : credentials ? 'include' : 'omit',
      keepalive,
      signal: abort.signal,
    });
    return { ok: response.ok, status: response.status, text: await response.text() };
  } catch {
    return { ok: false, status: 0, text: '' };
  } finally {
    limit.cancel();
  }
}

function encodeForm(form: Form): URLSearchParams {
  return new URLSearchParams(Object.entries(form).map(([name, value]) => [name, String(value ?? '')]));
}
