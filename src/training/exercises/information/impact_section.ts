/*
 * Lays out the part of the information page about an exercise's impact: a heading, a card for the
 * muscles, and two columns for joints and plane of movement. No exercise data goes in here.
 * showImpact later finds the parts by their ids to fill, show or hide them, so the ids must stay
 * the same in both files.
 */
import { QVApp } from '../../../app';
import { markup, richText } from '../../../platform/markup';
import type { Description } from '../../../platform/screen';
import type { TextKey } from '../../../res';
import { information_pictures } from './exercise_impact';

/** The place for what an exercise does to the body: its muscles, its joints and the plane in which it moves. */
export function impactSection(): Description[] {
  // Both functions are taken off their object and called without it, so they can't rely on "this".
  const { muscleMap, jointMap } = QVApp.bodymaps.maps;
  const title = (id: string, key: TextKey): Description => ({
    id,
    cls: 'impact_title',
    content: markup`<h3>${richText(key)}</h3>`,
  });
  // Heading and content are siblings, which is why showImpact switches both. The plane's image
  // starts without a source; its id ends in information_pictures, giving
  // "movement_planesexercise_info", and showImpact looks it up by that.
  return [
    {
      id: 'exercise_impact_header',
      cls: 'information_section',
      content: markup`<h2>${richText('exercise_impact')}</h2>`,
    },
    {
      id: 'exercise_impact_content',
      items: [
        {
          id: 'impact_muscles',
          cls: 'information_card impact_muscles',
          items: [
            title('muscle_map_visualization_header', 'basic_words_muscles'),
            { content: muscleMap(information_pictures) },
          ],
        },
        {
          cls: 'impact_columns',
          item_defaults: { cls: 'information_card' },
          items: [
            {
              id: 'impact_joints',
              items: [
                title('joints_map_visualization_header', 'basic_words_joints'),
                { cls: 'impact_picture', content: jointMap(information_pictures) },
                { id: 'joint_visualization_detail_text', cls: 'impact_text' },
              ],
            },
            {
              id: 'impact_plane',
              items: [
                title('movement_planes_header', 'basic_words_movement_planes'),
                {
                  cls: 'impact_picture',
                  content: markup`<img id="movement_planes${information_pictures}" alt="">`,
                },
                { id: 'movement_visualization_detail_text', cls: 'impact_text' },
              ],
            },
          ],
        },
      ],
    },
  ];
}
