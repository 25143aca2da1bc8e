/**
 * What a first run and a restore store besides the defaults: lists that hold until the server has sent the user's own, and
 * marks of what was seen before.
 */

import { current_day } from '../common/days';
import { formatYmd } from '../platform/dates';
import { today } from '../platform/tasks';
import { storeDefaults } from './stored_defaults';

/** Tracks by genre. */
const music = {
  country: 'wildwest',
  electronic:
    'funkychunkymonkey endlessmotion hudsonhawk sevendayweekend recharge tropicaldreams terratrance alivemouse battlestargalactica hamsandwich discodonkey randyinretrograde dreams purplecow moose handsupbuttercup shinymorning hammurabishambone welcometoparadise happyhamster herewegonow trancemoosic flamingobingo sporadicstardust cheddarsweater',
  epic: 'adventure birthofahero riot themountain beyondthewalls evolution risenfromtheashes unity',
  funky: 'manhattan flyingnoodles',
  hiphop: 'lockitdown',
  relaxing: 'alongtheriver livefreely relaxing coldwind morningair',
  rock: 'wire blinkday cadillacbandit worthit blast heatseeker firecatcher chuckmonroe poweron penta invictus warcry fearless kickoff heist backtobasics fasterstronger brave getaway slappedsilly cactus',
  uplifting:
    'canyoufeelit inadream hittheground polaroidpicnic magicaljourney graduation lineamillionbucks neptunebeach pincacolada burningfire sugarloafkey dontlookback californiacruisin lifeteller peachybeach simplesalad bahamamama beyondtheline toastedtahini',
  war: 'instinct2 instinct1',
};

/** Exercises that people add most often, the most frequent first. */
const frequent_exercises = [
  285, 284, 137, 292, 148, 293, 113, 286, 136, 233, 1, 140, 887, 2, 17, 122, 187, 195, 247, 69, 213, 186, 162,
  143, 56, 234, 313, 205, 49, 202, 185, 291, 4, 147, 256, 912, 946, 310, 586, 139, 297, 141, 7, 760, 71, 203,
  65, 150, 242, 913,
];

/** Stores both lists, and the genre that is played. */
export function storeFirstLists(): void {
  const genres = Object.entries(music).map(([genre, tracks]) => [genre, tracks.split(' ')]);
  const ranks = frequent_exercises.map((id, place) => [id, String(place + 1)]);
  storeDefaults({
    music_available_files: JSON.stringify([Object.fromEntries(genres)]),
    music_genre: 'electronic',
    frequent_added_exercises: JSON.stringify(Object.fromEntries(ranks)),
  });
}

const lessons = [
  'viewed_quorva_101_full',
  'quorva_101_welcome',
  'quorva_101_intelligent_progression',
  'quorva_101_training_modalities',
  'quorva_101_movement_planes',
  'quorva_101_muscles_and_joints',
  'quorva_101_nutrition',
  'quorva_101_recap_and_summary',
] as const;

/** For a user who has seen the app before and lost the storage: no first-time prompt comes again. */
export function storeSeenMarkers(): void {
  storeDefaults({
    ...Object.fromEntries(lessons.map(lesson => [lesson, current_day])),
    healthkit_authorized: 'true',
    set_first_insights_data: 'YES',
    nutrition_completed_counter: '9',
    completed_workout_counter: '9',
    viewed_nutrition_guide: 'YES',
    body_measurement_prompted: 'yes',
    dashboard_showed_tooltip: formatYmd(today()),
    local_notifications_request: 'true',
  });
}
