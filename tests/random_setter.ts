import { equipmentRows } from '../simulator/preferences';
import type { Account } from '../simulator/world';
import type { SeededRandom } from './random';
import { type RandomPhone, tap } from './random_phone';
import type { HeldSettings, SeenSettings } from './seen_settings';

const joints = ['shoulders', 'elbows', 'wrists', 'hips', 'knees'];

/** The hand that changes the settings. */
export class RandomSetter {
  constructor(
    private readonly phone: RandomPhone,
    private readonly random: SeededRandom,
    private readonly seen: SeenSettings,
  ) {}

  /** Opens a page; false where that can't be done now. */
  async openPage(name: 'Equipment' | 'Joints'): Promise<boolean> {
    const { page } = this.phone;
    if (!(await this.phone.openTab('settings'))) return false;
    const row = page.locator('#settings_list .q-item', { hasText: name });
    const menu_place = await page
      .locator('#settings_menu')
      .boundingBox({ timeout: 1000 })
      .catch(() => null);
    if (menu_place && menu_place.x < 0) await this.phone.goBack();
    await tap(row);
    const content = page.locator(name === 'Joints' ? '#joints_fieldset' : '#equiplist .q-item').first();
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
        if (await tap(page.locator(`#gym_${gym}`))) this.seen.choosePlace(gym);
      } else {
        const place = this.random.below(5);
        const row = page.locator('#equiplist .q-item').nth(place);
        if (await tap(row)) this.seen.toggleEquipment(equipmentRows[place]!);
      }
    }
  }

  async changeJoint(): Promise<void> {
    const joint = this.random.of(joints);
    const field = this.phone.page.locator(`#joints_toggle_${joint} input`);
    const was_spared = await field.isChecked({ timeout: 1000 }).catch(() => undefined);
    if (was_spared !== undefined && (await tap(field))) this.seen.spareJoint(joint, !was_spared);
  }

  /** After it has failed to change the equipment, the app shows what the server has, as soon as it knows. */
  async follow(): Promise<void> {
    const held = this.phone.has_regretted && (await this.look());
    if (held) this.seen.follow(held);
  }

  heldBy({ preferences, equipment }: Account): HeldSettings {
    const answer = (type: string) => preferences.find(record => record.type === type)?.text;
    return { gym: answer('gym')!, equipment, joints: joints.filter(joint => answer(joint) === '1') };
  }

  /** Nothing until the phone has had them from the server. */
  async look(): Promise<HeldSettings | undefined> {
    const held = await this.phone.inPage(readSettings, joints);
    if (!held) return undefined;
    return { ...held, equipment: equipmentRows.filter((_, place) => Number(held.flags[place]) === 1) };
  }
}

/** Runs in the page. */
function readSettings(names: string[]) {
  const flags = localStorage.getItem('equipment');
  const gym = QVApp.preferences.preferenceText('gym');
  if (!flags || gym === undefined) return undefined;
  const joints = names.filter(joint => QVApp.preferences.preferenceText(joint) === '1');
  return { gym, joints, flags: JSON.parse(flags) as unknown[] };
}
