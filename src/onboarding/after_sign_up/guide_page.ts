import './guide_page.css';
import { type Markup, markup } from '../../platform/markup';
import type { ButtonSettings, Component, ContainerSettings, Description } from '../../platform/screen';

interface GuidePage extends ContainerSettings {
  /** A file below "resources/images/app_guide/". */
  picture?: string;
  body: Markup;
  /** What stands below the text. */
  field?: Description;
  /** The first one lies at the lower edge. */
  buttons?: readonly ButtonSettings[];
}

/** All others are three quarters as high as they are wide. */
const square_pictures = new Set(['visualizations_radial', 'visualizations_radial_nutrition']);

/** A picture, a few words and what to do next: a page of the guide, and all that looks like one. */
export function guidePage({ picture, body, field, buttons = [], ...page }: GuidePage): Description {
  return {
    ...page,
    cls: `app_guide_page ${page.cls ?? ''}`,
    layout: 'vertical',
    scroll: 'vertical',
    items: [
      picture !== undefined && {
        cls: 'app_guide_picture',
        content: markup`<img src="resources/images/app_guide/${picture}.png" width="620" height="${square_pictures.has(picture) ? 620 : 460}" alt="">`,
      },
      { cls: 'app_guide_text', content: body, listeners: { initialize: markTitle } },
      field,
      ...buttons.map(button => ({ type: 'button.ripple' as const, docked: 'bottom' as const, ...button })),
    ],
  };
}

/** The large words in front are the page's title. */
function markTitle({ element }: Component): void {
  const title = element.firstElementChild;
  if (!title?.matches('.strong')) return;
  title.role = 'heading';
  title.ariaLevel = '1';
}
