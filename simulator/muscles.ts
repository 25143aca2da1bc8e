const groups: Record<string, string> = {
  adductors: 'adductor_brevis adductor_longus adductor_magnus gracilis',
  biceps: 'biceps_brachii brachialis',
  calves: 'gastrocnemius peroneus_brevis peroneus_longus soleus',
  chest: 'pectoralis_major_(clavicular) pectoralis_major_(sternal_&_abd) pectoralis_minor',
  core: 'external_obliques internal_obliques multifidus quadratus_lumborum rectus_abdominis',
  deltoids: 'anterior_deltoid lateral_deltoid posterior_deltoid',
  forearms: 'brachioradialis pronator_quadratus pronator_teres supinator wrist_extensors wrist_flexors',
  glutes: 'gluteus_maximus gluteus_medius gluteus_minimus lateral_rotators',
  hamstrings: 'biceps_femoris semimembranosus semitendinosus',
  latissimus_dorsi: 'latissimus_dorsi',
  low_back: 'erector_spinae',
  quadriceps: 'rectus_femoris vastus_muscles',
  rotator_cuff: 'infraspinatus subscapularis supraspinatus teres_minor',
  shins: 'tibialis_anterior',
  trapezius: 'levator_scapulae rhomboids trapezius_i trapezius_ii trapezius_iii trapezius_iv',
  triceps: 'anconeus triceps_brachii',
};

const group_of = new Map(
  Object.entries(groups).flatMap(([group, muscles]) => muscles.split(' ').map(muscle => [muscle, group])),
);

/** The groups that single muscles belong to; deep ones that no map shows have none. */
export function muscleGroups(muscles: string[]): string[] {
  return [...new Set(muscles.flatMap(muscle => group_of.get(muscle) ?? []))];
}

/** The first of the muscles that a map of grades is for. */
export function mainMuscle(grades: Record<string, number> | string[]): string | undefined {
  return Object.entries(grades).find(([, grade]) => grade === 1)?.[0];
}
