import { expect, test } from 'vitest';
import { phaseHeader } from './phase';

test.each([
  ["<span class='main_workout_header'>Main Workout</span>", 'main_workout_header', 'Main Workout'],
  ["<span class='main_workout_header hiit_header'>Main</span>", 'main_workout_header hiit_header', 'Main'],
  ['<span class="cool_down_header">Stretch &amp; relax</span>', 'cool_down_header', 'Stretch &amp; relax'],
  [
    "<span class='warm_up_header' onclick='go()'>Warm<img src=x onerror=go()></span>",
    'warm_up_header',
    'Warm',
  ],
  ["<span class='warm_up_header full_screen'>&lt;b&gt;</span>", 'warm_up_header', '&lt;b&gt;'],
  [
    "<span class='warm_up_header'>Up</span><img src=x onerror='go()' ",
    'warm_up_header',
    'Up&lt;img src=x onerror=&#39;go()&#39; ',
  ],
  ['Main <b>Workout</b>', '', 'Main Workout'],
])('%s is built anew', (ex_phase, classes, title) => {
  expect(phaseHeader(ex_phase).text).toBe(`<span class='${classes}'>${title}</span>`);
});
