import type { Page, Response } from 'playwright';
import { expect } from 'vitest';
import type { Script } from '../protocol';
import { fillSignUp, swipeTo } from './questionnaire';
import { inFront, walk } from './walk';

/** What a new user's first set takes, and what it is asked for. */
const scripts = {
  stringtest_mobile_protocol_formats: 'How sets are entered, before anybody has signed up',
  stringtest_profile_preferences_sessions_update_mobile_wizard: 'The first answer: trains in a gym',
  stringtest_registration_validation: 'The form of the sign-up, as a whole',
  registration_simplified_test2: 'The sign-up',
  check_core_user_data: 'The account, at each start',
  stringtest_workouts_week_mobile_wizard_auth: 'The coming week',
  stringtest_workouts_mobile_test_resttest: "Today's workout",
  workouts_exercise_parameters_change_mobile_test2: 'The first set is done',
} satisfies Partial<Record<Script, string>>;

type FirstScript = keyof typeof scripts;

const scriptOf = (address: string) => /Scripts\/(\w+)\.php/.exec(address)?.[1] ?? '';

/** The first answer of each of these scripts, as text, by its name. */
function listen(page: Page): Map<string, Promise<string>> {
  const heard = new Map<string, Promise<string>>();
  page.on('response', response => {
    const script = scriptOf(response.url());
    const form = response.request().postData() ?? '';
    // The week is also asked for to remind of its days, before or after that.
    const is_other = form.includes('validation_source=form_') || /mobile_wiz_date=[^&]*&language/.test(form);
    if (script in scripts && !heard.has(script) && !is_other) heard.set(script, write(response));
  });
  return heard;
}

/** A request and its reply, with what differs from run to run as it was in one. */
async function write(response: Response): Promise<string> {
  const request = response.request();
  const { cookie } = await request.allHeaders();
  const { 'set-cookie': new_cookie } = await response.allHeaders();
  const lines = [
    `${request.method()} ${new URL(request.url()).pathname}`,
    'Content-Type: application/x-www-form-urlencoded;charset=UTF-8',
    'Origin: https://app.example.org',
    ...(cookie ? [`Cookie: ${cookie}`] : []),
    '',
    request.postData()!.replaceAll('&', '\n&'),
    '',
    `${response.status()} ${response.statusText()}`,
    ...(new_cookie ? [`Set-Cookie: ${new_cookie}`] : []),
    '',
    shortened(await response.text()),
  ];
  return lines
    .join('\n')
    .trimEnd()
    .replace(/visitor=\w+/g, 'visitor=92a963b4220f7eb82af48531')
    .replace(/(pre_auth_identifier\W+)\d+/g, '$1882728144')
    .replace(/write_phone=[\w-]+/g, 'write_phone=3a6cc4e8-ff64-47da-ba9a-92febfb7e5c0')
    .replace(/(?<start>done_at%22%3A%22)\d+/g, '$<start>1778680812250')
    .replace(/write_number=\d+/g, 'write_number=1778680812250')
    .replace(/(\d{4}-\d\d-\d\d) \d\d:\d\d:\d\d/g, '$1 10:00:00');
}

/** A member a line, and of a list its first two entries: the others are like them. */
function shortened(text: string): string {
  if (!/^[[{]/.test(text)) return text;
  const reply: unknown = JSON.parse(text);
  if (!Array.isArray(reply)) return text;
  const entries = reply.slice(0, 2).map(entry => {
    const members = Object.entries(entry).map(([name, value]) => `  "${name}": ${JSON.stringify(value)}`);
    return `{\n${members.join(',\n')}\n}`;
  });
  const more = reply.length > 2 ? [`… ${reply.length - 2} more`] : [];
  return `[${[...entries, ...more].join(', ')}]`;
}

// On another day its user may not train, and has other exercises.
walk.skipIf(process.env.WORLD_BEGINS)(
  'a server with eight scripts is enough for a first set, and the protocol shows them',
  async ({ app }) => {
    await app.simulator.rule({ path: '*', then: { status: 404 } });
    for (const path of Object.keys(scripts)) await app.simulator.rule({ path });
    // Nobody asks for health data, nor how the user feels.
    const storage = { healthkit_authorized: 'true', recovery_disabled: '1', fatigue_disabled: '1' };
    const page = await app.open({ storage });
    // The simulated server gives a cookie with each page. Other servers don't: the app lies elsewhere.
    await page.context().clearCookies();
    const heard = listen(page);
    await page.route('**/', async route => {
      // A page that goes takes along what it was told.
      await Promise.all(heard.values());
      await route.continue({ headers: { ...route.request().headers(), accept: '*/*' } });
    });
    await page.reload();

    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#gym_1').tap();
    await swipeTo(page);
    await fillSignUp(page);
    await page.locator('#register_get_started_button').tap();
    for (let step = 1; step < 4; step++) await page.locator(`#app_guide_page_${step} button`).tap();
    await page.getByText('Schedule Reminder').tap();
    await page.getByText('Skip').tap();
    await page.locator('dialog[open] button', { hasText: 'No' }).tap();
    await page.locator('#get_started_button').tap();
    await inFront(page, '.completed_button').tap();
    await expect.poll(() => [...heard.keys()].sort()).toEqual(Object.keys(scripts).sort());

    const parts = await Promise.all(
      Object.entries(scripts).map(
        async ([script, title]) =>
          `## ${title}\n\n\`\`\`http\n${await heard.get(script as FirstScript)}\n\`\`\`\n`,
      ),
    );
    const introduction = `# From the first answer to the first set

Written by \`npx vitest run --project walks tests/first_set -u\`, which plays a new user: what the app and the simulated server say to each other, with all other scripts missing. Forms are broken here before each \`&\`, and of long lists two entries are shown.
`;
    await expect([introduction, ...parts].join('\n')).toMatchFileSnapshot('../protocol/first_set.md');
  },
);
