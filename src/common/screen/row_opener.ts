import './row_opener.css';
import { type Markup, markup } from '../../platform/markup';

/** The words of a row that leads on: keys and screen readers press them, a finger taps anywhere in the row. */
export const rowOpener = (words: Markup | string): Markup =>
  markup`<button type="button" class="row_opener">${words}</button>`;
