import type { Call } from './call';
import { caloriesPage, foodExplorer } from './food_pages';
import { Page } from './page';

const wearable_scripts = '/Scripts/Oauth/fitbit';

/** Pages at the server's root by their address, and those that link a wearable. */
export const page_endpoints: Record<string, (call: Call<'food_id'>) => Page> = {
  '/Food_Explorer_iphone_https.html': foodExplorer,
  '/Nutrition_Over_Time_wenlotest.html': caloriesPage,
  '/Training.html': () => new Page('Training', '<h1>Training</h1>\n<p>You can go back to the app.</p>'),
  'Oauth/fitbit_authenticate_new_user': () =>
    new Page(
      'Connect your wearable',
      `<h1>Connect your wearable</h1>
<p>May your coach read your steps and your sleep?</p>
<div class="choices"><a href="${wearable_scripts}_confirm_new_user.php">Yes, connect it</a>
<a href="/Training.html?error=access_denied">No</a></div>`,
    ),
  'Oauth/fitbit_confirm_new_user': call => {
    const signed_in = call.world.accounts.find(account => account.user_id === call.visitor.user_id);
    if (!signed_in)
      return new Page(
        'Nobody is signed in',
        '<h1>Nobody is signed in</h1>\n<p>Please sign in to the app first.</p>',
      );
    signed_in.fitbit = 'connected';
    return new Page('Connected', '<h1>Connected</h1>\n<p>You can go back to the app.</p>');
  },
};
