import { type Content, contentText, trusted } from '../../markup';
import { showContent } from '../content';
import { idOf } from '../registry';
import { type AnyRecord, RecordView, type RecordViewSettings } from './record_view';

export interface ListSettings extends RecordViewSettings {
  /** The header of the record's group; records next to each other with equal headers are one group. */
  groupText?: (record: AnyRecord) => Content;
}

/** A data view with a header before each group of its store; the header of the group on top stays in sight. */
export class List extends RecordView {
  static override css = `${RecordView.css} q-list`;

  declare readonly settings: ListSettings;

  private groups = new Map<AnyRecord, string>();

  override build(): void {
    super.build();
    // Each of its groups is one.
    if (!this.offers_choice) this.body.role = null;
  }

  protected override arrange(rows: RecordView['rows']): HTMLElement[] {
    this.groups = new Map(rows.map(({ record }) => [record, this.groupText(record)]));
    const sections: HTMLElement[] = [];
    let text = '';
    for (const { record, element } of rows) {
      const group = this.groups.get(record)!;
      if (group !== text || sections.length === 0) sections.push(this.makeSection(group));
      sections.at(-1)!.append(element);
      text = group;
    }
    return sections;
  }

  private makeSection(group: string): HTMLElement {
    const section = document.createElement('div');
    section.className = 'q-group';
    section.role = this.offers_choice ? (group ? 'group' : 'none') : 'list';
    if (group) {
      const header = document.createElement('div');
      header.className = 'q-group-header';
      showContent(header, trusted(group));
      section.append(header);
      section.setAttribute('aria-labelledby', idOf(header));
    }
    return section;
  }

  private groupText(record: AnyRecord): string {
    const { groupText: group_text } = this.settings;
    return group_text ? contentText(group_text(record)) : '';
  }

  protected override redrawRow(record: AnyRecord): void {
    if (this.groups.get(record) === this.groupText(record)) super.redrawRow(record);
    else this.refresh();
  }
}
