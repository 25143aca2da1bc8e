/**
 * Lists the equipment that can be chosen, and marks what is for cardio, at home or in gyms. The
 * three constants let a row set a mark by its name alone; `as const` keeps their type `true`, as
 * `Equipment` demands.
 */
const [is_cardio, is_for_home, is_in_gyms] = [true, true, true] as const;

/**
 * An `id` isn't the place in the list: the bench has 17 and comes second. So find a piece by its
 * `id`, and keep the order when adding one.
 */
const rows = [
  { id: 1, name: 'barbells', is_in_gyms },
  { id: 17, name: 'bench', is_in_gyms },
  { id: 5, name: 'cables_pulleys', is_in_gyms },
  { id: 2, name: 'dumbbells', is_for_home, is_in_gyms },
  { id: 15, name: 'glute_ham_bench' },
  { id: 7, name: 'gymnastic_rings' },
  { id: 19, name: 'kettlebells', is_for_home },
  { id: 6, name: 'machines', is_in_gyms },
  { id: 20, name: 'power_rack', is_in_gyms },
  { id: 13, name: 'pull_up_bar', is_for_home, is_in_gyms },
  { id: 8, name: 'resistance_bands', is_for_home },
  { id: 16, name: 'reverse_hyper' },
  { id: 9, name: 'stability_ball', is_for_home },
  { id: 21, name: 'table', is_for_home, is_in_gyms },
  { id: 18, name: 'trap_bar' },
  { id: 4, name: 'bike', is_cardio, is_for_home, is_in_gyms },
  { id: 11, name: 'elliptical', is_cardio, is_for_home, is_in_gyms },
  { id: 10, name: 'erg', is_cardio, is_in_gyms },
  { id: 12, name: 'jump_rope', is_cardio, is_for_home, is_in_gyms },
  { id: 3, name: 'pool', is_cardio },
  { id: 14, name: 'stationary_bike', is_cardio, is_for_home, is_in_gyms },
  { id: 22, name: 'treadmill', is_cardio, is_for_home, is_in_gyms },
] as const;

export interface Equipment {
  id: number;
  /**
   * One of the names in `rows`; a new row extends this type by itself.
   */
  name: (typeof rows)[number]['name'];
  /**
   * Missing where it doesn't hold, never false.
   */
  is_cardio?: true;
  /** People have it at home, too. */
  is_for_home?: true;
  /** Every gym has it. */
  is_in_gyms?: true;
}

/** In the order of the server's flags. */
export const all_equipment: readonly Equipment[] = rows;

/** Outdoor paths count as one. */
export const treadmill = 22;
