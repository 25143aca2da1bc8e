/*
 * Builds the app's framed and wearable pages on request, each by a function that takes the call
 * and returns a `Page`. One table holds these functions by address; a second, derived from it,
 * holds the same functions by script name, so "/Scripts/Oauth/fitbit_confirm_new_user.php" is
 * found as "Oauth/fitbit_confirm_new_user" and "/Training.html" keeps its address. Among the pages
 * written out here, only the confirming one reads and changes the world.
 */
import type { FramedPage } from '../protocol';
import { wearable_pages } from '../protocol/addresses';
import type { Call } from './call';
import { caloriesPage, foodExplorer } from './food_pages';
import { Page } from './page';

type WearablePage = typeof wearable_pages.first | (typeof wearable_pages.last)[number];

/** The pages by their address. */
const pages: Record<FramedPage | WearablePage, (call: Call<'food_id'>) => Page> = {
  '/Food_Explorer_iphone_https.html': foodExplorer,
  '/Nutrition_Over_Time_wenlotest.html': caloriesPage,
  '/Training.html': () => new Page('Training', '<h1>Training</h1>\n<p>You can go back to the app.</p>'),
  '/Scripts/Oauth/fitbit_authenticate_new_user.php': () =>
    new Page(
      'Connect your wearable',
      `<h1>Connect your wearable</h1>
<p>May your coach read your steps and your sleep?</p>
<div class="choices"><a href="${wearable_pages.last[0]}">Yes, connect it</a>
<a href="${wearable_pages.last[1]}?error=access_denied">No</a></div>`,
    ),
  '/Scripts/Oauth/fitbit_confirm_new_user.php': call => {
    // Without a known visitor the id is undefined and matches no account that has one.
    const signed_in = call.world.accounts.find(account => account.user_id === call.knownVisitor?.user_id);
    // Returning here leaves the world unchanged.
    if (!signed_in)
      return new Page(
        'Nobody is signed in',
        '<h1>Nobody is signed in</h1>\n<p>Please sign in to the app first.</p>',
      );
    // `find` returns the account itself, not a copy, so this changes the world; repeating it
    // changes nothing more.
    signed_in.fitbit = 'connected';
    return new Page('Connected', '<h1>Connected</h1>\n<p>You can go back to the app.</p>');
  },
};

/** The name of a script, as it stands in an address. */
export const scriptIn = (pathname: string): string | undefined =>
  /^\/Scripts\/(.+?)(?:\.php)?$/.exec(pathname)?.[1];

/** The same by the names of their scripts, where they have one. */
export const page_endpoints = Object.fromEntries(
  Object.entries(pages).map(([address, page]) => [scriptIn(address) ?? address, page]),
);
