import type { Muscle } from './answers';

/** A group of muscles as exercises name it in `muscle_group_array`. */
export type MuscleGroup = Exclude<Muscle, 'lower_back'> | 'low_back';

/**
 * The single muscles that the library names, by the group in which the user looks for an exercise. Others, such as
 * "erector_spinae", "psoas" or "rhomboids", belong to none there.
 */
const muscles = {
  adductors: ['adductor_brevis', 'adductor_longus', 'adductor_magnus', 'gracilis'],
  biceps: ['biceps_brachii', 'brachialis'],
  calves: ['gastrocnemius', 'peroneus_brevis', 'peroneus_longus', 'soleus'],
  chest: ['pectoralis_major_(clavicular)', 'pectoralis_major_(sternal_&_abd)', 'pectoralis_minor'],
  core: ['external_obliques', 'internal_obliques', 'multifidus', 'quadratus_lumborum', 'rectus_abdominis'],
  deltoids: ['anterior_deltoid', 'lateral_deltoid', 'posterior_deltoid'],
  forearms: ['brachioradialis', 'pronator_quadratus', 'pronator_teres', 'supinator'],
  glutes: ['gluteus_maximus', 'gluteus_medius', 'gluteus_minimus', 'lateral_rotators'],
  hamstrings: ['biceps_femoris', 'semimembranosus', 'semitendinosus'],
  latissimus_dorsi: ['latissimus_dorsi'],
  quadriceps: ['rectus_femoris', 'vastus_muscles'],
  rotator_cuff: ['infraspinatus', 'subscapularis', 'supraspinatus', 'teres_minor'],
  shins: ['tibialis_anterior'],
  trapezius: ['levator_scapulae', 'trapezius_i', 'trapezius_ii', 'trapezius_iii', 'trapezius_iv'],
  triceps: ['anconeus', 'triceps_brachii'],
} satisfies Partial<Record<MuscleGroup, string[]>>;

/** The group of each single muscle. */
export const group_of_muscle: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(muscles).flatMap(([group, names]) => names.map(name => [name, group])),
);
