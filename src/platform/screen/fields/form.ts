import { Container } from '../container';
import { Field } from './field';

/** Fields in a column, in order. It never scrolls by itself. */
export class Fieldset extends Container {
  static override tag = 'fieldset';
  static override css = `${Container.css} q-fieldset`;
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
