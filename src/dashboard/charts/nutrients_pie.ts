/*
 * Draws amounts as a ring with a key below it, and names one slice with its share in the middle.
 * The server's text is first decoded into names and amounts. Slices, shares and paths then go by
 * the same index, which is how a touched path finds its words. A click and a key press take the
 * same way: they choose the slice and report it.
 */
import { arc, type PieArcDatum, pie } from 'd3-shape';
import { QVApp } from '../../app';
import { markup } from '../../platform/markup';
import { amountOf, type Chart, decoded, leadByArrows, onPress, showPicture } from './chart';
import { colourOf } from './colours';
import type { Figure } from './figures';
import { dot, shareKey, sharesOf, unknown_colour } from './keys';
import { smallest, textWidth } from './words';

/** What the user's food is made of. The middle names the slice that was touched last, at first the third. */
export const nutrients_pie: Chart<Figure[]> = {
  can_be_tapped: true,
  read: all => {
    // The keys' names are changed everywhere, also within the names of the nutrients.
    const slices = all.nutrition_pie?.replaceAll('value', 'quantity').replaceAll('label', 'name');
    // The text lists objects without the array around them, so the brackets are added here. A
    // missing text stays missing.
    return decoded<{ name: string; quantity: unknown }[]>(slices && `[${slices}]`)?.map(
      ({ name, quantity }) => ({ name, amount: amountOf(quantity) }),
    );
  },
  draw: (holder, slices, size) => {
    const radius = size.height / 2;
    const outline = arc<PieArcDatum<Figure>>()
      .innerRadius(radius * 0.68)
      .outerRadius(radius)
      .padAngle(0.02)
      .cornerRadius(3);
    // Without sort(null) d3 would lay the slices out by falling amount, and the ring would no
    // longer run in the order of the key.
    const parts = pie<Figure>()
      .value(slice => slice.amount)
      .sort(null)(slices);
    const shares = sharesOf(slices.map(({ amount }) => amount));
    showPicture(
      holder,
      { width: size.height, height: size.height },
      markup`<g transform="translate(${radius}, ${radius})">
          ${parts.map((part, index) => markup`<path class="ring_slice" role="button" tabindex="0" aria-label="${part.data.name} ${shares[index]}" d="${outline(part)!}" fill="${colourOfSlice(part.data.name)}"/>`)}
          <g aria-hidden="true"><text class="ring_share" text-anchor="middle" y="4"/><text class="ring_name" text-anchor="middle" y="${smallest() + 10}"/></g>
        </g>`,
    );
    const key = slices.map(slice => ({ ...slice, sign: dot(colourOfSlice(slice.name)) }));
    holder.insertAdjacentHTML('beforeend', shareKey(key).text);
    // The key's signs are no paths, so these are just the slices, in the order of parts.
    const paths = [...holder.querySelectorAll('path')];
    // An index without a slice changes nothing. A name that is as wide as the radius or wider is
    // left out, and the share stands alone.
    const choose = (index: number) => {
      const part = parts[index];
      if (!part) return;
      for (const path of paths) path.classList.toggle('is_chosen', path === paths[index]);
      holder.querySelector('.ring_share')!.textContent = shares[index]!;
      holder.querySelector('.ring_name')!.textContent =
        textWidth(part.data.name) < radius ? part.data.name : '';
    };
    // Not reported, as the user hasn't touched anything yet. With fewer than three slices the
    // middle stays empty.
    choose(2);
    leadByArrows(holder.firstElementChild!);
    for (const [index, path] of paths.entries()) {
      const touch = () => {
        choose(index);
        const { name } = parts[index]!.data;
        QVApp.net.reportUsage('dashboard', 'selected_macronutrient_donut_slice', name, true);
      };
      path.addEventListener('click', touch);
      onPress(path, touch);
    }
  },
  figures: slices => ({ parts: slices }),
};

/**
 * The names come with capitals or without; colours are looked up in lower case.
 */
function colourOfSlice(name: string): string {
  return colourOf(name.toLowerCase()) ?? unknown_colour;
}
