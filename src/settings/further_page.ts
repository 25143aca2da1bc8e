import './further_page.css';
import { QVApp } from '../app';
import { device_type } from '../common/device';
import { back_rank } from '../common/screen/back_rank';
import type { Content } from '../platform/markup';
import { Container, type ContainerSettings, type Description, find } from '../platform/screen';

/**
 * Opens what a page of the settings leads to. On a phone it is the next card; on a tablet it lies over the page, with a
 * bar of its own that leads back.
 */
export function openFurtherPage(page: ContainerSettings, title: Content, how?: 'as it was left'): void {
  if (device_type === 'Tablet') {
    const over = find('settings_view', Container)?.add(pageOverPage(page, title));
    over?.show();
    return;
  }
  const cards = find('training_settings_contents', Container);
  const last = cards?.pages[2];
  if (!how || last?.id !== page.id) {
    last?.destroy();
    cards?.add({ ...page, own: { ...page.own, title } });
  }
  cards?.next();
}

function pageOverPage(page: ContainerSettings, title: Content): Description {
  const { contextBar, contextBackButton, unnamedEmptyButton } = QVApp.ui;
  const bar = contextBar({
    title,
    items: [contextBackButton(), unnamedEmptyButton()],
  });
  const motion = { kind: 'slide', edge: 'right' } as const;
  return {
    ...page,
    cls: `further_page ${page.cls ?? ''}`,
    back: { rank: back_rank.settings, go: over => over.hide() },
    laid_over: true,
    full_screen: true,
    hidden: true,
    show_motion: motion,
    hide_motion: motion,
    once_hidden: 'ends',
    items: [bar, ...(page.items ?? [])],
  };
}
