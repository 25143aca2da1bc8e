import { arc, type PieArcDatum, pie } from 'd3-shape';
import { QVApp } from '../../app';
import { markup } from '../../platform/markup';
import { type Chart, showPicture } from './chart';
import { colourOf } from './colours';
import { smallest, textWidth } from './words';

interface Slice {
  name: string;
  quantity: number;
}

/** What the user's food is made of. The middle names the slice that was touched last, at first the third. */
export const nutrients_pie: Chart<Slice[]> = {
  can_be_tapped: true,
  read: all => {
    // The keys' names are changed everywhere, also within the names of the nutrients.
    const slices = all.nutrition_pie?.replaceAll('value', 'quantity').replaceAll('label', 'name');
    return slices ? JSON.parse(`[${slices}]`) : undefined;
  },
  draw: (place, slices, size) => {
    const key_names = slices.map(({ name }) => (textWidth(name) < size.width / 2 ? name : ''));
    const key_width = Math.max(0, ...key_names.map(name => textWidth(name))) + 17;
    const radius = Math.min(size.height, size.width - key_width) / 2;
    const left = (size.width - 2 * radius - key_width) / 2;
    const outline = arc<PieArcDatum<Slice>>()
      .innerRadius(radius * 0.6)
      .outerRadius(radius)
      .padAngle(0.02)
      .cornerRadius(3);
    const parts = pie<Slice>()
      .value(slice => Number(slice.quantity) || 0)
      .sort(null)(slices);
    const line = smallest() + 9;
    const key = slices.map(({ name }, index) => {
      const x = left + 2 * radius + 10;
      const y = size.height / 2 + (index - (slices.length - 1) / 2) * line;
      return markup`<circle cx="${x}" cy="${y}" r="3.5" fill="${colourOfSlice(name)}"/>
        <text x="${x + 7}" y="${y + smallest() * 0.36}">${key_names[index]}</text>`;
    });
    showPicture(
      place,
      size,
      markup`<g transform="translate(${left + radius}, ${size.height / 2})">
          ${parts.map(part => markup`<path class="ring_slice" role="button" tabindex="0" aria-label="${part.data.name} ${shareOf(part)}" d="${outline(part)!}" fill="${colourOfSlice(part.data.name)}"/>`)}
          <text class="ring_share" text-anchor="middle" y="2"/><text class="ring_name" text-anchor="middle" y="${smallest() + 4}"/>
        </g>${key}`,
    );
    const paths = [...place.querySelectorAll('path')];
    const choose = (index: number) => {
      const part = parts[index];
      if (!part) return;
      for (const path of paths) path.classList.toggle('is_chosen', path === paths[index]);
      place.querySelector('.ring_share')!.textContent = shareOf(part);
      place.querySelector('.ring_name')!.textContent = key_names[index]!;
    };
    choose(2);
    for (const [index, path] of paths.entries()) {
      const touch = () => {
        choose(index);
        const { name } = parts[index]!.data;
        QVApp.net.reportUsage('dashboard', 'selected_macronutrient_donut_slice', name, true);
      };
      path.addEventListener('click', touch);
      path.addEventListener('keydown', event => event.key === 'Enter' && touch());
    }
  },
};

function shareOf({ startAngle, endAngle }: PieArcDatum<Slice>): string {
  return `${Math.round(((endAngle - startAngle) / (2 * Math.PI)) * 100)}%`;
}

function colourOfSlice(name: string): string {
  return colourOf(name.toLowerCase()) ?? '#999999';
}
