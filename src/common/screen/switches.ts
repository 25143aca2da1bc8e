/*
 * Turns plain rows into a fieldset of toggle fields. A row's boolean goes into its field as 0 or
 * 1, and a change comes back as a boolean through the row's own callback. No state is kept here,
 * so storing the new value is up to the caller.
 */
import './settings_rows.css';
import { type Content, markup } from '../../platform/markup';
import type { Description, Field } from '../../platform/screen';
import { ToggleField } from '../../platform/screen/fields/check_box';

interface Switch {
  id: string;
  /** An icon class. */
  icon?: string;
  label: Content;
  is_on: boolean;
  disabled?: boolean;
  cls?: string;
  change: (is_on: boolean, field: Field<0 | 1>) => void;
}

/** Switches beneath each other, each of which acts at once. */
export function switches(id: string, rows: readonly Switch[]): Description {
  return {
    type: 'fieldset',
    id,
    cls: 'framed_card settings_rows',
    items: rows.map(row => ({
      type: ToggleField,
      id: row.id,
      cls: row.cls,
      label: row.icon ? withSign(row.icon, row.label) : row.label,
      disabled: row.disabled,
      value: Number(row.is_on),
      listeners: { change: (field: Field<0 | 1>, value: 0 | 1) => row.change(value === 1, field) },
    })),
  };
}

function withSign(icon: string, label: Content): Content {
  // The icon is hidden from screen readers, which leaves the label.
  return markup`<span class="disc sign_disc row_sign ${icon}" aria-hidden="true"></span><span>${label}</span>`;
}
