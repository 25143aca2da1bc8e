/** The muscles of the exercise list that each of the figure's muscles stands for. */
const SHOWN: Record<string, string[]> = {
  neck: ['sternocleidomastoid', 'splenius'],
  abdominals: ['rectus_abdominis'],
  obliques: ['external_obliques', 'internal_obliques', 'serratus_anterior'],
  low_back: ['erector_spinae', 'multifidus', 'quadratus_lumborum'],
  upper_chest: ['pectoralis_major_(clavicular)'],
  chest: ['pectoralis_major_(sternal_&_abd)'],
  upper_trapezius: ['trapezius_i', 'trapezius_ii', 'levator_scapulae'],
  middle_trapezius: ['trapezius_iii'],
  lower_trapezius: ['trapezius_iv', 'rhomboids'],
  shoulder_blade: ['infraspinatus', 'teres_minor'],
  latissimus: ['latissimus_dorsi'],
  front_deltoid: ['anterior_deltoid'],
  side_deltoid: ['lateral_deltoid'],
  rear_deltoid: ['posterior_deltoid'],
  biceps: ['biceps_brachii', 'brachialis'],
  triceps: ['triceps_brachii'],
  outer_forearm: ['brachioradialis', 'wrist_extensors'],
  inner_forearm: ['wrist_flexors', 'pronator_teres'],
  glutes: ['gluteus_maximus'],
  side_glutes: ['gluteus_medius', 'tensor_fasciae_latae'],
  quadriceps: ['rectus_femoris', 'vastus_muscles'],
  adductors: ['adductor_magnus'],
  hamstrings: ['biceps_femoris', 'semitendinosus'],
  shins: ['tibialis_anterior'],
  calves: ['gastrocnemius'],
  soleus: ['soleus'],
};

const names = Object.keys(SHOWN);

/** A number for each muscle, so that a groove shows between two; -1 for skin, hair and shoes. */
export const muscleNumber = (name: string): number => (names.includes(name) ? -2 - names.indexOf(name) : -1);

/** The muscles that an exercise is for, and those that help. */
export interface Work {
  works: string[];
  helps: string[];
}

/** How a part of the body is coloured in an exercise. */
export function colourOf(name: string, { works, helps }: Work): string {
  const stands = SHOWN[name];
  if (!stands) return name;
  if (stands.some(muscle => works.includes(muscle))) return 'working';
  return stands.some(muscle => helps.includes(muscle)) ? 'helping' : 'skin';
}
