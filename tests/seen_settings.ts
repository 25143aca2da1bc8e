import { treadmill } from '../protocol/equipment';
import { gym_equipment } from '../simulator/preferences';

/** Some of the settings, as phone or server hold them. */
export interface HeldSettings {
  gym: string;
  /** The numbers of the pieces that the user has. */
  equipment: readonly number[];
  /** Those that the plan spares. */
  joints: readonly string[];
  /** Those that are to be trained on a weekday, such as "chest 1" for Monday; the phone may not have them yet. */
  muscles?: readonly string[];
}

/** What a user has seen of the settings. */
export class SeenSettings {
  gym = '1';
  /** Each place keeps its own. */
  private readonly equipment_at: Record<string, Set<number>> = {
    0: new Set([treadmill]),
    1: new Set(gym_equipment),
  };
  private readonly joints = new Set<string>();
  private readonly muscles = new Set<string>();

  chooseLocation(gym: string): void {
    this.gym = gym;
  }

  toggleEquipment(id: number): void {
    if (!this.equipment.delete(id)) this.equipment.add(id);
  }

  spareJoint(joint: string, is_spared: boolean): void {
    if (is_spared) this.joints.add(joint);
    else this.joints.delete(joint);
  }

  trainMuscle(muscle: string, is_chosen: boolean): void {
    if (is_chosen) this.muscles.add(muscle);
    else this.muscles.delete(muscle);
  }

  private get equipment(): Set<number> {
    return this.equipment_at[this.gym]!;
  }

  /** Where phone or server don't hold what the user saw. */
  differences(held: HeldSettings): string[] {
    const { gym, equipment, joints, muscles } = this;
    const seen = textOf({
      gym,
      equipment: [...equipment],
      joints: [...joints],
      muscles: held.muscles && [...muscles],
    });
    return seen === textOf(held) ? [] : [`settings: seen ${seen}, held ${textOf(held)}`];
  }
}

function textOf({ gym, equipment, joints, muscles = [] }: HeldSettings): string {
  const pieces = equipment.toSorted((a, b) => a - b);
  return `place ${gym}, equipment ${pieces}, joints ${joints.toSorted()}, muscles ${muscles.toSorted()}`;
}
