import './guide_page.css';
import { type Markup, markup } from '../../platform/markup';
import type { ContainerSettings, Description } from '../../platform/screen';

interface GuidePage extends ContainerSettings {
  /** A file below "resources/images/app_guide/". */
  picture?: string;
  body: Markup;
  /** What stands below the text. */
  field?: Description;
  /** The first one lies at the lower edge. */
  buttons?: readonly Description[];
}

/** A picture, a few words and what to do next: a page of the guide, and all that looks like one. */
export function guidePage({ picture, body, field, buttons = [], ...page }: GuidePage): Description {
  return {
    ...page,
    cls: `app_guide_page ${page.cls ?? ''}`,
    layout: 'vertical',
    scroll: 'vertical',
    items: [
      picture !== undefined && {
        type: 'component',
        cls: 'app_guide_picture',
        content: markup`<img src="resources/images/app_guide/${picture}.png" alt="">`,
      },
      { type: 'component', cls: 'app_guide_text', content: body },
      field,
      ...buttons.map(button => ({ docked: 'bottom' as const, ...button })),
    ],
  };
}
