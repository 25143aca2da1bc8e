import { markup } from '../platform/markup';
import { find } from '../platform/screen';
import { after } from '../platform/tasks';
import './plane_map.css';

const planes = ['transverse', 'saggital', 'frontal'] as const;

/** How much is trained in each plane. The pictures and the server spell the sagittal one like this. */
type PlaneVolumes = Partial<Record<(typeof planes)[number], number>>;

/** From the back to the front, so that a body stands in the middle of its planes. */
const layers = [
  'borders_back',
  'transverse_4',
  'saggital_2',
  'transverse_3',
  'frontal',
  'body',
  'transverse_2',
  'saggital_1',
  'transverse_1',
  'borders_front',
];

/** Draws the planes into an element, each as dense as its share of the largest; without data their chart is hidden. */
export function drawPlanes(data: PlaneVolumes | null, object: string, height: number): void {
  const chart = document.getElementById(object);
  if (!data) return find(chart?.parentElement?.parentElement?.parentElement?.id ?? '')?.hide();
  if (!chart) return;
  const pictures = layers.map(
    layer =>
      markup`<img class="${object}_plane_${layer.split('_')[0]}" src="resources/images/visualizations/movement_planes/dynamic_components/${layer}.png" height="${height}" decoding="async" alt="">`,
  );
  chart.innerHTML = markup`<div class="planar_map" style="height: ${height}px">${pictures}</div>`.text;
  for (const plane of planes) data[plane] ??= 0;
  const largest = Math.max(...planes.map(plane => data[plane]!));
  // Nothing trained yet: all planes are shown as they are.
  if (!(largest > 0)) return;
  after(1, () => {
    for (const plane of planes) {
      for (const layer of chart.querySelectorAll<HTMLElement>(`.${CSS.escape(object)}_plane_${plane}`)) {
        layer.style.opacity = String(data[plane]! / largest);
      }
    }
  });
}
