// Holds every language's texts to the rules that the screens rely on. Quiet when all is well.
import { readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const folder = fileURLToPath(new URL('../public/res/', import.meta.url));
const source = fileURLToPath(new URL('../src/', import.meta.url));

/** Features that only the English app offers: a translation may leave their texts out. */
const englishOnly = new RegExp(
  `^(${[
    '(adaptation_quality|dashboard|feedback|goal|marketing|nutrients|screenshot|time_scope)_.*',
    'app_name|app_guide_(nutrition_.*|page[45]_body)|auth_wizard_(gym|home)_prompt',
    'basic_phrases_(before_quorva|custom_.*|good_.*|(high|medium|low)_(priority|range)|read_more|sample_data)',
    'basic_words_(connect|data|default|duration_long|ingredients|last_night|meal_.|no_none)',
    'basic_words_(priority|recorded|yesterday)|biometrics_labels_sleep|buttons_set_equipment',
    'error_music_no_connection|insights_tab_(nutrition|rec_changes|steps|train)|nav_dashboard',
    'measurements_(abbrev_seconds|hours|hours_short)|notification_(pullback_firstpanel|quorva101)_.*',
    'nutrition_(cuisine_.*|custom_targets|header_add_meal|meal_.*|recommended_.*)',
    'settings_header_(cardio_schedule.*|custom_rest_time|genre|interface_type|music.*|voice_guidance)',
    'settings_(headers|music_genres|protocol_focused_interface)_.*|settings_list_audio',
    'settings_option_(cardio_type_.*|custom_targets_.*|music|voice_guidance|.*_rest_time_(label|desc))',
    'timer_completed_notification_.*|wearables_(fake|intro|nodata|sample).*',
    'wizard_(header_goal|option_goal_.*)_v2|wizard_notification_text_.*|wizard_option_weight_target',
  ].join('|')})$`,
);

/** Texts that only translations hold. */
const translationOnly = new RegExp(
  `^(${[
    'basic_words_workout_reminder|notification_motivation_body_[1-9][0-9]*|search_for_food',
    'dialogs_header_cant_do_this_nodays|store_listing_.*|ad_copy_[1-4]',
    'basic_words_instructions_for_2|ex_info_error_instructions_none_3|settings_rate_on_2',
    'settings_header_muscles_schedule_individual_day_2',
  ].join('|')})$`,
);

/** Pieces of sentences: the screen puts a value right before or after them, without a blank of its own. */
const blankBefore = [
  'dialogs_body_health_app_not_disabled_3',
  'dialogs_body_text_sharing_2',
  'dialogs_body_text_timer_disable_2',
  'ex_info_error_instructions_none_2',
  'ex_info_ex_perf_distance',
  'ex_info_ex_perf_set_rep_intensity_2',
  'ex_info_ex_perf_time_pace_intensity_2',
  'ex_info_video_coming_2',
  'ex_main_set_counter_2',
  'fitness_test_header_bodyweight_2',
  'fitness_test_header_bodyweight_2_time',
  'fitness_test_header_one_rep_2',
  'timer_exercise_for',
];
const blankAfter = [
  'basic_phrases_good_afternoon',
  'basic_phrases_good_evening',
  'basic_phrases_good_morning',
  'basic_words_instructions_for',
  'dialogs_body_health_app_not_disabled_1',
  'dialogs_body_health_app_not_disabled_2',
  'dialogs_body_text_sharing_1',
  'dialogs_body_text_timer_disable_1',
  'ex_info_error_instructions_none_1',
  'ex_info_ex_perf_set_rep_intensity_1',
  'ex_info_ex_perf_time_pace_intensity_1',
  'ex_info_last_perf',
  'ex_info_rest',
  'ex_info_video_coming_1',
  'ex_main_set_counter_1',
  'ex_main_set_counter_2',
  'fitness_test_header_bodyweight_1',
  'fitness_test_header_one_rep_1',
  'health_dont_adapt',
  'nutrition_food_recommendation_1',
  'nutrition_food_recommendation_2',
  'nutrition_meal_cuisine',
  'nutrition_meal_prep_time',
  'schedule_time_per_week',
  'settings_header_muscles_schedule_individual_day',
  'settings_rate_on',
];

const placeholders = {
  dashboard_weight_and_body_fat: '[label_lbs]',
  wearables_nodata_allconnected: '[data_point]',
  wearables_nodata_connect_another: '[data_point]',
};

/** Texts that the app tells apart by their wording. */
const distinct = [
  [
    'workout_calibration_header_recovery',
    'settings_list_fitness_tests',
    'workout_calibration_header_fatigue',
    'workout_add_exercise',
    'workout_missed_workout',
  ],
  ['wizard_option_measurement_metric', 'wizard_option_measurement_uscustomary'],
];

const classes = /^(strong|underline strong|parenthetical|notranslate|(icon-font-div )?ion-[a-z-]+)$/;
const tag = /<(\/?)([a-z]+)((?:\s+[a-z]+\s*=\s*(?:'[^']*'|"[^"]*"|[^\s>]+))*)\s*(\/?)>/gi;
const pair = /^"([a-z0-9_]+)": "((?:[^"\\]|\\["'\\]|\\u[0-9a-fA-F]{4})*)"(,?)$/;

function unescapeText(text) {
  return text.replace(/\\(?:u(.{4})|(.))/g, (_, code, character) =>
    code ? String.fromCharCode(Number.parseInt(code, 16)) : character,
  );
}

/** The texts of a catalogue file by key; what doesn't have the file's form goes to `report`. */
function read(file, report) {
  const lines = readFileSync(folder + file, 'utf8')
    .trimEnd()
    .split('\n');
  const texts = new Map();
  if (lines.shift() !== 's = {') report('must begin with the line "s = {"');
  if (lines.pop() !== '}') report('must end with the line "}"');
  for (const [index, line] of lines.entries()) {
    const [, key, text, comma] = pair.exec(line) ?? [];
    if (!key) {
      report(`line ${index + 2} is not a key and a text in double quotes: ${line}`);
      continue;
    }
    if (!comma !== (index === lines.length - 1)) report(`${key}: every pair but the last ends with a comma`);
    if (texts.has(key)) report(`${key} stands there twice`);
    texts.set(key, unescapeText(text));
  }
  return texts;
}

function allowedTag(name, attributes) {
  if (name === 'br' || name === 'i') return attributes === '';
  if (name === 'a') return /^href=javascript:loadTermsPrivacy\('(terms|privacy)'\)$/.test(attributes);
  if (name !== 'span') return false;
  const value = /^class\s*=\s*(?:'([^']*)'|"([^"]*)"|(\S+))$/.exec(attributes);
  return attributes === '' || (value !== null && classes.test(value[1] ?? value[2] ?? value[3]));
}

/** What is wrong with the markup of one text. */
function markupFault(text) {
  const open = [];
  for (const [whole, slash, tagName, attributes] of text.matchAll(tag)) {
    const name = tagName.toLowerCase();
    if (slash && open.pop() !== name) return `${whole} closes nothing`;
    if (!slash && !allowedTag(name, attributes.trim())) return `${whole} is not allowed`;
    if (!slash && name !== 'br') open.push(name);
  }
  if (open.length) return `<${open.pop()}> is not closed`;
  if (text.replace(tag, '').includes('<')) return 'a "<" begins no tag';
  const entity = /&(?!amp;)#?\w+;/.exec(text);
  return entity && `${entity[0]} is not allowed: write the character itself`;
}

/** The tags of a text that a translation keeps, whatever their order. */
function shape(text) {
  const tags = [...text.matchAll(tag)].map(([whole]) => whole.replace(/["']/g, '').toLowerCase());
  return tags
    .filter(whole => !whole.startsWith('<br'))
    .sort()
    .join('');
}

function checkText(key, text, report) {
  if (text.trim() === '') report(`${key} is empty`);
  const fault = markupFault(text);
  if (fault) report(`${key}: ${fault}`);
  for (const word of text.match(/\[[a-z_]+\]/g) ?? []) {
    if (word !== placeholders[key]) report(`${key}: nothing fills in ${word}`);
  }
  if (placeholders[key] && !text.includes(placeholders[key])) report(`${key} lacks ${placeholders[key]}`);
  if (blankBefore.includes(key) && !/^\s/.test(text)) report(`${key} must begin with a blank`);
  if (blankAfter.includes(key) && !/\s$/.test(text)) report(`${key} must end with a blank`);
}

function checkDistinct(texts, report) {
  for (const keys of distinct) {
    const seen = new Map();
    for (const key of keys.filter(name => texts.has(name))) {
      const twin = seen.get(texts.get(key));
      if (twin) report(`${key} and ${twin} must differ`);
      seen.set(texts.get(key), key);
    }
  }
}

function checkTranslation(texts, english, report) {
  for (const key of english.keys()) {
    if (!texts.has(key) && !englishOnly.test(key)) report(`${key} is missing`);
  }
  for (const [key, text] of texts) {
    if (!english.has(key)) {
      if (!translationOnly.test(key)) report(`${key} is unknown`);
    } else if (shape(text) !== shape(english.get(key))) {
      report(`${key} has other markup than the English text`);
    }
  }
}

/** Every text that the code asks for by its whole key is there in English. */
function checkCode(english, report) {
  for (const file of readdirSync(source, { recursive: true }).filter(name => name.endsWith('.ts'))) {
    for (const [, key] of readFileSync(source + file, 'utf8').matchAll(/(?<![.\w])text\('([a-z0-9_]+)'\)/g)) {
      if (!english.has(key) && !translationOnly.test(key))
        report(`${key}, which src/${file} reads, is missing`);
    }
  }
}

const faults = [];
const english = read('values-en/strings', () => {});
for (const language of readdirSync(folder).sort()) {
  const file = `${language}/strings`;
  const report = fault => faults.push(`${file}: ${fault}`);
  const texts = read(file, report);
  for (const [key, text] of texts) checkText(key, text, report);
  checkDistinct(texts, report);
  if (file === 'values-en/strings') checkCode(texts, report);
  else checkTranslation(texts, english, report);
}
if (faults.length) {
  console.error(faults.join('\n'));
  process.exit(1);
}
