import { QVApp } from '../app';
import { richText } from '../platform/markup';
import { showConfirm } from '../platform/screen';
import { steadyTime, type Task } from '../platform/tasks';
import { openLoginSheet } from './later_screens';

/** A user who goes on without the login is asked again after so many ms. */
const offers_apart = 600_000;
let last_offer = Number.NEGATIVE_INFINITY;
let next_offer: Task | undefined;

/** The server has ended the login of this phone. The app goes on without it, and all that is logged waits on the phone. */
export function offerLoginAgain(): void {
  next_offer?.cancel();
  next_offer = QVApp.ui.whenUserIsFree('anywhere', () => {
    if (steadyTime() - last_offer < offers_apart) return;
    last_offer = steadyTime();
    showConfirm(richText('login_again_header'), richText('login_again_body'), answer => {
      if (answer === 'yes') openLoginSheet();
    });
  });
}
