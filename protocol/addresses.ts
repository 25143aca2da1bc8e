/** What a server has besides its scripts: pages, and the files of the media server, which may be another one. */

/**
 * A page in a frame: foods to compare, or one of them with all that is in it, and the calories that were eaten from day to day.
 * It gets `user_id` and `source`, and about a single food its number as `food_id`.
 */
export type FramedPage = '/Food_Explorer_iphone_https.html' | '/Nutrition_Over_Time_wenlotest.html';

/**
 * The pages that link a wearable, in a window of their own. The window opens with the first page; once it comes to one of the
 * last, the wearable is linked. An address with "error" in it says that it has failed.
 */
export const wearable_pages = {
  first: '/Scripts/Oauth/fitbit_authenticate_new_user.php',
  last: ['/Scripts/Oauth/fitbit_confirm_new_user.php', '/Training.html'],
} as const;

/** Files by their folder, with their ending. */
export interface MediaFolders {
  /** The film of an exercise by its `ex_id`: for the exercise in front, and for the levels of a fitness test. */
  'Videos/AndroidExport': 'mp4';
  'Videos/Android': 'mp4';
  /** The picture of an exercise by its `ex_id`, and a small one. */
  'Images/exercises': 'jpg';
  'Images/exercises/tiny': 'jpg';
  /** Dishes, "meal_1" and so on, for reminders to eat. */
  'Images/meals': 'jpg';
  /** What stands on other reminders: "app_icon", "checkmark", "muscle_map_female" and "muscle_map_male". */
  'Images/icons/mobile': 'png';
  /** The tracks that `music_load_available_files` names. */
  'Audio/Music': 'aac';
}

export type MediaFile = {
  [Folder in keyof MediaFolders]: `${Folder}/${string}.${MediaFolders[Folder]}`;
}[keyof MediaFolders];
