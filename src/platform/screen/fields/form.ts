import { cssLength } from '../component';
import { Container, type ContainerSettings } from '../container';
import type { Length } from '../description';
import { Field } from './field';

export interface FieldsetSettings extends ContainerSettings {
  /** That of all its fields. */
  label_width?: Length;
}

/** Fields in a column, in order, with one label width. It never scrolls by itself. */
export class Fieldset extends Container {
  static override tag = 'fieldset';
  static override css = `${Container.css} q-fieldset`;

  declare readonly settings: FieldsetSettings;

  override build(): void {
    const { label_width } = this.settings;
    super.build();
    if (label_width !== undefined) this.element.style.setProperty('--label-width', cssLength(label_width));
  }
}

/** A fieldset whose values are read together. */
export class Form extends Fieldset {
  static override tag = 'form';

  override build(): void {
    super.build();
    // Enter in a field never loads a page.
    this.element.addEventListener('submit', event => event.preventDefault());
  }

  /** Its fields in their order, those of inner containers and those added later too. */
  get fields(): Field<unknown>[] {
    return fieldsIn(this);
  }
}

function fieldsIn(container: Container): Field<unknown>[] {
  return container.items.flatMap(item => {
    if (item instanceof Field) return [item];
    return item instanceof Container ? fieldsIn(item) : [];
  });
}
