/*
 * Checks in a browser that a finger or key is ignored when it comes too soon after something has
 * appeared, changed or gone without the user asking. The tests put buttons with mock handlers into
 * the viewport, mark the change with `letBeSeen`, `letLeaveBeSeen` or `showUnasked`, or just hide
 * a layer, then tap with a chosen time and count the calls. That time is compared with the moment
 * from which the thing can have been meant, so a limit can be tested by numbers.
 */
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { finger } from '../../../tests/screen_finger';
import {
  button,
  coveredButton,
  in_real_time,
  lookAround,
  now,
  sheetWith,
  tap,
} from '../../../tests/timed_taps';
import {
  create,
  find,
  letBeSeen,
  letLeaveBeSeen,
  type MessageBox,
  Sheet,
  showAlert,
  showUnasked,
  viewport,
} from './index';

test(
  'what comes or goes by itself takes no tap before it could be seen, then it does',
  in_real_time,
  async () => {
    const [beneath, yes] = [vi.fn(), vi.fn()];
    viewport.add({ ...button('beneath', beneath), laid_over: true });
    showUnasked(() => {
      viewport.add(sheetWith(button('yes', yes)));
    });
    // 50 ms is less than the 200 ms of reaction that must follow the first picture, so this finger
    // can't have meant the button.
    await tap('yes', now() + 50);
    expect(yes).not.toHaveBeenCalled();
    await lookAround();
    await tap('yes', now());
    expect(yes).toHaveBeenCalledTimes(1);
    await lookAround();
    const sheet = find('yes')!.parent!;
    // Has to come before `hide`: it measures the sheet and looks up what lies at its middle, which
    // works only while the sheet still stands there.
    letLeaveBeSeen(sheet.element);
    sheet.hide(false);
    await tap('beneath', now() + 50);
    expect(beneath).not.toHaveBeenCalled();
    await lookAround();
    await tap('beneath', now());
    expect(beneath).toHaveBeenCalledTimes(1);
  },
);

test('a key that was meant for what has just gone by itself does nothing to what has the focus now', async () => {
  const [tick, pause] = [vi.fn(), vi.fn()];
  const page = viewport.add({ items: [button('tick', tick, '')] });
  // The focus has to be here before the sheet comes, as the test later waits for it to return.
  find('tick')!.element.focus();
  const rest = viewport.add(sheetWith(button('pause', pause)));
  await lookAround();
  // From now on the page has the window's focus.
  await userEvent.keyboard('{Shift}');
  find('pause')!.element.focus();
  letBeSeen(page.element);
  rest.hide(false);
  await vi.waitFor(() => expect(document.activeElement!.id).toBe('tick'));
  // For keys, 400 ms more are added to the moment from which the page counts as seen, so an Enter
  // right after the focus has moved is too early.
  await userEvent.keyboard('{Enter}');
  expect(tick).not.toHaveBeenCalled();
  await lookAround();
  await userEvent.keyboard('{Enter}');
  expect([tick, pause].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

test('a user who was about to close a message that has gone by itself touches nothing beneath', async () => {
  const boxes: MessageBox[] = [];
  // Each tap that gets through to the button adds a box, so the length of `boxes` counts the taps
  // that were heeded.
  const open = () => boxes.push(showAlert('Wait', 'The rest is still on.'));
  viewport.add(button('beneath', open, 'position: fixed; inset: 0'));
  await tap('beneath', now());
  await lookAround();
  const { x, y, width, height } = boxes[0]!.element.querySelector('button')!.getBoundingClientRect();
  // The button beneath fills the window, so a share of the window is the same share of that
  // button: a middle at 200 of 400 px gives 0.5. It is measured while the box still stands.
  const [across, down] = [(x + width / 2) / innerWidth, (y + height / 2) / innerHeight];
  const tapThere = (ms: number) => tap('beneath', ms, across, down);
  boxes[0]!.hide();
  // It has only just faded.
  await tapThere(now() + 150);
  expect(boxes).toHaveLength(1);
  await lookAround();
  await tapThere(now());
  expect(boxes).toHaveLength(2);
});

test(
  'what comes by itself takes no tap before it could be seen, also while the user taps on',
  in_real_time,
  async () => {
    const pause = vi.fn();
    const tile = (id: string) => button(id, vi.fn(), 'width: 40px; height: 40px');
    viewport.add({ layout: 'horizontal', items: [tile('one'), tile('two')] });
    await lookAround();
    await tap('two', now());
    // Both taps are timed from here, so however long the first one takes, the second still claims
    // 90 ms, well within the 200 ms of reaction.
    const came_at = now();
    showUnasked(() => {
      viewport.add(sheetWith(button('pause', pause)));
    });
    await tap('pause', came_at + 30, 0.05);
    await tap('pause', came_at + 90, 0.15);
    expect(pause).not.toHaveBeenCalled();
  },
);

test(
  'what has slid in by itself takes a tap as soon as it could be seen in its place',
  in_real_time,
  async () => {
    const read = vi.fn();
    viewport.add(button('beneath', vi.fn()));
    // Where the last tap was, too
    await tap('beneath', 0, 0.9);
    await lookAround();
    const banner = viewport.add(sheetWith(button('read', read)));
    letBeSeen(banner.element);
    const arrived = now();
    await tap('read', arrived + 50, 0.1);
    expect(read).not.toHaveBeenCalled();
    // By now the 200 ms of reaction are over, with 100 ms to spare for the first picture to be
    // painted.
    await tap('read', arrived + 300, 0.9);
    expect(read).toHaveBeenCalledTimes(1);
  },
);

test(
  'what fades in takes a tap a moment after it stands, and none that was aimed before',
  in_real_time,
  async () => {
    const skip = vi.fn();
    const show_motion = { kind: 'fade', duration: 200 } as const;
    const rest = sheetWith(button('skip', skip), show_motion);
    viewport.add(rest);
    letBeSeen(rest.element);
    const came_at = now();
    await tap('skip', came_at + 100, 0.1);
    // The fade of 200 ms has ended, but aiming at a layer takes 150 ms more, so a finger counts
    // only from about 350 ms on.
    await tap('skip', came_at + 260, 0.4);
    expect(skip).not.toHaveBeenCalled();
    await tap('skip', came_at + 500, 0.9);
    expect(skip).toHaveBeenCalledTimes(1);
  },
);

test('a phone that was busy heeds a finger that came once what had come by itself stood', async () => {
  const skip = vi.fn();
  const show_motion = { kind: 'fade', duration: 200 } as const;
  const rest = viewport.add(sheetWith(button('skip', skip), show_motion));
  letBeSeen(rest.element);
  // Lets a frame pass before the page gets busy. Otherwise the loop below could hold up the first
  // picture, and the reaction time is counted from that.
  await new Promise<void>(resolve => requestAnimationFrame(() => setTimeout(resolve)));
  const seen_at = now();
  // Blocks the thread, so the tap is handled some 200 ms after the time it bears. It must be
  // judged by that time, which lies past the 350 ms for fading and aiming.
  for (const busy_until = seen_at + 700; now() < busy_until; );
  await tap('skip', seen_at + 500);
  expect(skip).toHaveBeenCalledTimes(1);
});

test('a button takes no tap while what it lies on still fades in', in_real_time, async () => {
  const yes = vi.fn();
  const show_motion = { kind: 'fade', duration: 600 } as const;
  viewport.add(sheetWith(button('yes', yes), show_motion));
  // Only the button is marked, yet the fade of the sheet counts, because a motion matters when its
  // target contains the marked element. At 400 ms the reaction time is over and the fade of 600 ms
  // is not.
  letBeSeen(find('yes')!.element);
  await tap('yes', now() + 400);
  expect(yes).not.toHaveBeenCalled();
  await lookAround();
  await tap('yes', now());
  expect(yes).toHaveBeenCalledTimes(1);
});

test('what comes by itself elsewhere takes no tap from what the user has just opened', async () => {
  const chosen = vi.fn();
  // `page` is declared further down, which works because it is read only when the button is
  // tapped.
  const items = [button('open', () => viewport.replaceItems([page]), 'width: 100%; height: 40px')];
  const page = { items: [button('choice', chosen, 'width: 100%; height: 400px')] };
  viewport.add({ items });
  await lookAround();
  await tap('open', now());
  const banner = viewport.add(
    create(Sheet, {
      style: 'top: 500px',
      show_motion: false,
      items: [button('read', vi.fn(), 'height: 40px')],
    }),
  );
  letBeSeen(banner.element);
  await new Promise(resolve => setTimeout(resolve, 600));
  // The banner's entry names only the banner's own element, so it can't hold back a tap on the
  // choice. The wait before has also left the user's own change behind.
  await tap('choice', now(), 0.9);
  expect(chosen).toHaveBeenCalledTimes(1);
});

test('a message that has just changed takes no tap, nor does what lies beneath it', async () => {
  const [beneath, follow] = [vi.fn(), vi.fn()];
  viewport.add(button('beneath', beneath));
  const message = button('message', follow, 'height: 80px; pointer-events: auto');
  viewport.add({ laid_over: true, style: 'inset: 0; pointer-events: none', items: [message] });
  await lookAround();
  letBeSeen(find('message')!.element);
  // Nothing has been painted since the mark, so the moment from which the message can be meant is
  // still infinite. The refused tap must not fall through to the button beneath either.
  await tap('message', now());
  expect([beneath, follow].flatMap(handler => handler.mock.calls)).toEqual([]);
});

test(
  'a sheet that a busy phone never showed sliding away keeps its place until that could be seen',
  in_real_time,
  async () => {
    const { beneath, sheet } = await coveredButton(vi.fn());
    sheet.hide({ kind: 'slide', duration: 100 });
    // Twice as long as the slide, so its time runs out while the page can't show any of it.
    for (const busy_until = now() + 200; now() < busy_until; );
    await vi.waitFor(() => expect(sheet.isHidden).toBe(true));
    await tap('beneath', now());
    expect(beneath).not.toHaveBeenCalled();
    await lookAround();
    await tap('beneath', now());
    expect(beneath).toHaveBeenCalledTimes(1);
  },
);

test('what slides away by itself frees the screen bit by bit', in_real_time, async () => {
  const { beneath, sheet } = await coveredButton(vi.fn());
  // It slides down behind what stands beneath it, and has never covered that.
  sheet.element.style.height = '60%';
  await lookAround();
  sheet.hide({ kind: 'slide', duration: 2000 });
  const [motion] = sheet.element.getAnimations();
  // The way is told apart in four parts. The first ends after 500 ms at the latest, and with 150
  // ms for aiming its strip is free by 650 ms, while the later strips are still held.
  await vi.waitFor(() => expect(motion!.currentTime).toBeGreaterThan(750), { timeout: 3000 });
  const tapAt = (down: number) =>
    finger.tap(document.getElementById('beneath')!, performance.now(), 0.5, down);
  await tapAt(0.5);
  expect(beneath).not.toHaveBeenCalled();
  await tapAt(0.05);
  expect(beneath).toHaveBeenCalledTimes(1);
  // `waitFor` gives up after one second by default, which is less than the rest of the slide may
  // take.
  await vi.waitFor(() => expect(sheet.isHidden).toBe(true), { timeout: 3000 });
  // No pause is needed first: the places held are cut to where the sheet stood at the start, so
  // what it merely slid past is not among them.
  await tapAt(0.9);
  expect(beneath).toHaveBeenCalledTimes(2);
});
