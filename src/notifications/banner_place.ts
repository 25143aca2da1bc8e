import { QVApp } from '../app';
import { areaHeight } from '../common/device';
import { Carousel, type Component, find, letBeSeen, letLeaveBeSeen } from '../platform/screen';

const banner_height = '8.5rem';

/** The insights' banner. While a questionnaire is open, its own line bears the same name. */
export const theBanner = (): Carousel | undefined => find('notification_banner', Carousel);

/** What may lie at the lower end of the screen. */
let ground: Component | undefined;

/** From now on the banner stands above that component while it is there. Told again, it moves to where that is now. */
export function placeBannerAbove(component: Component): void {
  ground = component;
  placeBanner();
}

/** How high lies what the banner stands on, in px; 0 while there is nothing. */
export function groundHeight(): number {
  return ground?.bounds().height ?? 0;
}

/** Moves the banner to where it belongs now. */
export function placeBanner(): void {
  const banner = theBanner();
  if (!banner) return;
  const is_on_plan = groundHeight() > 0;
  // As the head of the plan it goes with that: it would lie over the choices of the next page.
  const was_on_plan = banner.hasClass('on_plan');
  if (was_on_plan && !is_on_plan && QVApp.ui.isAt('settings')) banner.hide(false);
  if (was_on_plan !== is_on_plan && !banner.isHidden) letMoveBeSeen(banner);
  banner.element.style.cssText = bannerPlace();
  banner.toggleClass('on_plan', is_on_plan);
}

/** The banner is about to move by itself: a finger that aims there touches neither what it uncovers nor what it covers. */
export function letMoveBeSeen({ activeItem: card }: Carousel): void {
  letLeaveBeSeen(card!.element);
  letBeSeen(card!.element);
}

/** The style by which the banner stands above the bar at the bottom, and above what lies on that. */
export function bannerPlace(): string {
  const below = QVApp.ui.navigationBarHeight() + groundHeight();
  return `margin-top:calc(${areaHeight() - below}px - ${banner_height})`;
}

/** Whether the user is at a check before or after the workout, on which the plan and the way on stand. */
export function isOnCheckIn(): boolean {
  return QVApp.ui.isCheckInFront() && !QVApp.ui.isAt('settings');
}
