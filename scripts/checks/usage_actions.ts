/** Holds the reports of use to the names that those who read them know. */
import { HOLE, type SyntaxNode, syntax, textOf, walk } from './syntax';

/** What users do; … stands for what is put in. */
const known = new Set([
  'add',
  'add_set',
  'after_storeSQMData_init',
  'authenticate_error_…',
  'back_button_press',
  'carousel_location_…',
  'circle_button_get_started',
  'circle_button_…',
  'cleared',
  'click_quorva_101',
  'complete',
  'confirm',
  'delete_account',
  'disable',
  'dismiss',
  'edit',
  'enable',
  'exit_login',
  'feedback_…',
  'first_run',
  'focus',
  'forgot_password_…',
  'info_button_press',
  'load_login',
  'load_longitudinal_nutrition',
  'location_toggle_…',
  'login_error_…',
  'logout',
  'no',
  'offline',
  'open',
  'page_1',
  'page_…',
  'rate_app',
  'register_account',
  'register_tab_blocked_…',
  'register_with_existing_email',
  'remove',
  'remove_button_press',
  'remove_set',
  'select_exercise',
  'select_genre_…',
  'selected_exercise_bubble',
  'selected_exercise_hierarchical_circle',
  'selected_exercise_select',
  'selected_exercise_timeline_bar',
  'selected_macronutrient_donut_slice',
  'selected_nutrient_starburst_item',
  'set_time',
  'set_…',
  'show',
  'show_details',
  'show_music_controls',
  'show_subpage',
  'show_…',
  'skip',
  'tap',
  'tap_go_to_login',
  'tap_next_button',
  'tapped_dashboard_…',
  'to_…',
  'training',
  'upload',
  'window_resize',
  'workout_reminders_schedule',
  'workout_reminders_skip',
  'yes',
  'yes_offline',
  '…_selected',
]);

/**
 * Compares both ways: an action that is reported but not in `known` is a fault, and so is an entry
 * of `known` that no file reports. A new report and its entry therefore have to come together.
 */
export function usageActionFaults(): string[] {
  const reported = [...syntax].map(([path, program]) => [path, reportedIn(program)] as const);
  // One file that reports an action is enough to keep its entry.
  const all = new Set(reported.flatMap(([, actions]) => actions));
  // Names are compared as they are written: `page_…` in the list doesn't cover a reported
  // 'page_1'. An action without a small letter, such as a bare '…', is passed over.
  return [
    ...reported.flatMap(([path, actions]) =>
      actions
        .filter(action => /[a-z]/.test(action) && !known.has(action))
        .map(action => `${path} reports '${action}', which scripts/checks/usage_actions.ts doesn't know`),
    ),
    ...[...known]
      .filter(action => !all.has(action))
      .map(action => `scripts/checks/usage_actions.ts knows '${action}', which nobody reports`),
  ];
}

/** The actions that are written into a file's reports. */
function reportedIn(program: SyntaxNode): string[] {
  const found: string[] = [];
  walk(program, node => {
    // The name is found in `x.reportUsage()` as well as in a plain `reportUsage()`; a callee with
    // neither gives undefined, which the pattern doesn't match.
    const is_report =
      node.type === 'CallExpression' &&
      /^reportUsage(Now)?$/.test(node.callee.property?.name ?? node.callee.name);
    if (is_report && node.arguments[1]) found.push(...given(node.arguments[1]));
  });
  return found;
}

/**
 * A choice such as `on ? 'enable' : 'disable'` gives both names, also when choices are nested.
 */
function given(node: SyntaxNode): string[] {
  if (node.type === 'ConditionalExpression') return [...given(node.consequent), ...given(node.alternate)];
  const text = textOf(node);
  // `page_${n}` becomes 'page_…', as `known` writes it; a variable or a call gives nothing, so its
  // action goes unchecked.
  return text === undefined ? [] : [text.replaceAll(HOLE, '…')];
}
