import { gymEquipment, treadmill } from '../simulator/preferences';

/** Some of the settings, as phone or server hold them. */
export interface HeldSettings {
  gym: string;
  /** The numbers of the pieces that the user has. */
  equipment: readonly number[];
  /** Those that the plan spares. */
  joints: readonly string[];
}

/** What a user has seen of the settings. */
export class SeenSettings {
  private gym = '1';
  private equipment = new Set(gymEquipment);
  private readonly joints = new Set<string>();

  /** The place brings its equipment with it. */
  choosePlace(gym: string): void {
    this.gym = gym;
    this.equipment = gym === '1' ? new Set([...this.equipment, ...gymEquipment]) : new Set([treadmill]);
  }

  toggleEquipment(id: number): void {
    if (!this.equipment.delete(id)) this.equipment.add(id);
  }

  spareJoint(joint: string, is_spared: boolean): void {
    if (is_spared) this.joints.add(joint);
    else this.joints.delete(joint);
  }

  /** Takes in equipment that changed without a tap. */
  follow({ equipment }: HeldSettings): void {
    this.equipment = new Set(equipment);
  }

  /** Where phone or server don't hold what the user saw. */
  differences(held: HeldSettings): string[] {
    const seen = textOf({ gym: this.gym, equipment: [...this.equipment], joints: [...this.joints] });
    return seen === textOf(held) ? [] : [`settings: seen ${seen}, held ${textOf(held)}`];
  }
}

function textOf({ gym, equipment, joints }: HeldSettings): string {
  const pieces = equipment.toSorted((a, b) => a - b);
  return `place ${gym}, equipment ${pieces}, joints ${joints.toSorted()}`;
}
