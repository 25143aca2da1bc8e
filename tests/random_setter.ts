import { all_equipment } from '../protocol/equipment';
import { weekdays } from '../simulator/preferences';
import type { Account } from '../simulator/world';
import type { SeededRandom } from './random';
import { type RandomPhone, tap } from './random_phone';
import type { HeldSettings, SeenSettings } from './seen_settings';

const joints = ['shoulders', 'elbows', 'wrists', 'hips', 'knees'];
const muscles = ['chest', 'biceps', 'quadriceps'];

/** The pages that are changed, with what shows that one is there. */
const pages = {
  Equipment: '#equiplist .q-item',
  Joints: '#joints_fieldset',
  Schedule: '#muscles_schedule_list .q-item',
};
type SettingsPage = keyof typeof pages;

/** The hand that changes the settings. */
export class RandomSetter {
  constructor(
    private readonly phone: RandomPhone,
    private readonly random: SeededRandom,
    private readonly seen: SeenSettings,
  ) {}

  /** Opens a page; false where that can't be done now. */
  async openPage(name: SettingsPage): Promise<boolean> {
    const { page } = this.phone;
    if (!(await this.phone.openTab('settings'))) return false;
    const row = page.locator('#settings_list .q-item', { hasText: name });
    for (let level = 0; level < 2 && (await this.isInPage()); level++) await this.phone.goBack();
    await tap(row);
    const content = page.locator(pages[name]).first();
    return content.waitFor({ timeout: 2000 }).then(
      () => true,
      () => false,
    );
  }

  /** Chooses a place and back, and pieces of equipment, in quick succession. */
  async changeEquipment(): Promise<void> {
    const { page } = this.phone;
    for (let count = this.random.below(4); count >= 0; count--) {
      if (this.random.chance(0.6)) {
        const gym = this.random.of(['0', '1']);
        if (await tap(page.locator(`#gym_${gym}`))) this.seen.chooseLocation(gym);
      } else {
        const place = this.random.below(5);
        const row = page.locator('#equiplist .q-item').nth(place);
        if (await tap(row)) this.seen.toggleEquipment(all_equipment[place]!.id);
      }
    }
  }

  /** Trains at the other place from now on. */
  async changePlace(): Promise<void> {
    const gym = this.seen.gym === '1' ? '0' : '1';
    if (await tap(this.phone.page.locator(`#gym_${gym}`))) this.seen.chooseLocation(gym);
  }

  async changeJoint(): Promise<void> {
    const joint = this.random.of(joints);
    const field = this.phone.page.locator(`#joints_toggle_${joint} input`);
    const was_spared = await field.isChecked({ timeout: 1000 }).catch(() => undefined);
    if (was_spared !== undefined && (await tap(field))) this.seen.spareJoint(joint, !was_spared);
  }

  /** Chooses the muscles of a weekday, in quick succession. */
  async changeMuscles(): Promise<void> {
    const { phone, random } = this;
    const body = phone.page.locator('#muscles_schedule_container');
    if (!(await tap(phone.page.locator(pages.Schedule).first()))) return;
    for (let count = random.below(4); count >= 0; count--) {
      const muscle = random.of(muscles);
      if (!(await tap(body.locator(`[id*="_tap_${muscle}_"]`).first()))) return;
      const shown = await phone.inPage(readMuscles, undefined);
      if (shown) {
        const day = weekdays.indexOf(shown.day as 'mon') + 1;
        this.seen.trainMuscle(`${muscle} ${day}`, shown.marked.includes(muscle));
      }
    }
  }

  /** Whether a page stands in place of the menu. */
  private async isInPage(): Promise<boolean> {
    const menu = this.phone.page.locator('#settings_menu');
    const bounds = await menu.boundingBox({ timeout: 1000 }).catch(() => null);
    return bounds !== null && bounds.x < 0;
  }

  heldBy({ preferences, equipment, muscles_schedule }: Account): HeldSettings {
    const answer = (type: string) => preferences.find(record => record.type === type)?.text;
    return {
      gym: answer('gym')!,
      equipment,
      joints: joints.filter(joint => answer(joint) === '1'),
      muscles: muscles_schedule.map(({ type, day_of_week }) => `${type} ${day_of_week}`),
    };
  }

  /** Nothing until the phone has had them from the server. */
  async look(): Promise<HeldSettings | undefined> {
    const held = await this.phone.inPage(readSettings, joints);
    if (!held) return undefined;
    return {
      ...held,
      equipment: all_equipment.filter((_, place) => Number(held.flags[place]) === 1).map(({ id }) => id),
    };
  }
}

/** Runs in the page: the weekday whose muscles are shown, and those that are marked. */
function readMuscles() {
  const { id } = document.querySelector('.muscle_map_muscle[id*="individual_day_"]')!;
  const [, day] = /_day_(\w{3})_/.exec(id)!;
  return { day, marked: QVApp.bodymaps.maps.selectedMuscles(`individual_day_${day}`) };
}

/** Runs in the page. */
function readSettings(names: string[]) {
  const flags = localStorage.getItem('equipment');
  const gym = QVApp.preferences.preferenceText('gym');
  if (!flags || gym === undefined) return undefined;
  const joints = names.filter(joint => QVApp.preferences.preferenceText(joint) === '1');
  return { gym, joints, flags: JSON.parse(flags) as unknown[] };
}
