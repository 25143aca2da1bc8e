import { back_rank } from '../common/screen/back_rank';
import type { Markup } from '../platform/markup';
import { type Component, find, later, viewport } from '../platform/screen';
import { roomAboveTabs } from './sheet_height';

const id = 'coming';

/**
 * Opens what a tap has asked for once its code or its data is there. Until then a place for it lies over the screen,
 * which shows that something is coming, or that it can't be had. Who closes the place, goes to another tab or asks for
 * something else has given up what was to come: then it isn't opened, and `giveUp` runs. With a class of its own the
 * place shows an outline of what comes.
 */
export function openLate<Code>(
  load: () => Promise<Code>,
  open: (code: Code) => void,
  { giveUp = () => {}, cls = '', outline }: { giveUp?: () => void; cls?: string; outline?: Markup } = {},
): void {
  closeComing();
  let is_open = false;
  // At once: the place below waits for what all that comes later needs, and tells of a failure.
  let first_try: Promise<Code> | undefined = load();
  first_try.catch(() => {});
  const holder: Component = viewport.add(
    later(
      async () => {
        const asked = first_try ?? load();
        first_try = undefined;
        const code = await asked;
        if (!holder.isDestroyed) {
          is_open = true;
          holder.destroy();
          open(code);
        }
        return [];
      },
      {
        id,
        cls,
        outline,
        laid_over: true,
        full_screen: true,
        // Over all sheets, beneath the boxes.
        z: 900,
        ...roomAboveTabs(),
        back: { rank: back_rank.coming, go: () => holder.hide() },
      },
    ),
  );
  holder.on('destroy', () => {
    if (!is_open) giveUp();
  });
}

/** Gives up what is still coming. */
export function closeComing(): void {
  find(id)?.hide();
}
