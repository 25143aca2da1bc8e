/**
 * The steps at which layouts change, in px: plain style sheets can't name them, so that each writes the number. What
 * depends on an element's own size asks its container, at whatever size it needs.
 */
import { named, style_sheets } from './sources';

const steps = {
  width: {
    360: 'below it the smallest phones, with few words on a line',
    390: 'most phones: three small cards side by side',
    720: 'a lying phone or a tablet: two columns',
    1000: 'a lying tablet: a page beside its menu',
  },
  height: {
    560: 'below it a lying phone, or one with its keyboard open',
    700: 'below it a short phone, which has room for what matters alone',
    820: 'a tall phone: pictures and air',
    1000: 'an upright tablet: larger words',
  },
};

const allowed = new Set(
  Object.entries(steps).flatMap(([side, sizes]) =>
    Object.keys(sizes).flatMap(size => [`${side} < ${size}px`, `${side} >= ${size}px`]),
  ),
);

/** Sizes of the screen that are no step, or are written in another way. */
export function stepFaults(): string[] {
  return [...style_sheets].flatMap(([path, sheet]) =>
    named(sheet, /@media ([^{]*)/g)
      .flatMap(condition => named(condition, /\(([^()]*(?:width|height)[^()]*)\)/g))
      .filter(part => !allowed.has(part))
      .map(part => `${path} asks for (${part}): scripts/checks/steps.ts lists the steps of all layouts`),
  );
}
