/** What a user can train for, and which of it is offered where. */

import type { Goal as GoalName } from '../../protocol';

export type GoalGroup = 'appearance' | 'performance' | 'wellness';

export interface Goal {
  id: GoalName;
  /** The end of its catalogue key. */
  word: string;
  /**
   * A class name, not a path.
   */
  icon: string;
  /**
   * Picks the title above the goal where the list is grouped.
   */
  group: GoalGroup;
}

export interface GoalOffer {
  in_questionnaire: boolean;
  /** The texts of the second kind, which say more and need no groups. */
  alternative: boolean;
  /**
   * Wins over `alternative` when the list is chosen.
   */
  nutrition_edition: boolean;
  /**
   * Compared without regard to case, so 'us' and 'US' are the same.
   */
  country: string;
  /** 0 where the user hasn't told it. */
  age: number;
}

/** The last one stands beside texts of the second kind. */
type Looks = [word: string, icon: string, group: GoalGroup, alternative_icon?: string];

/**
 * The Record type demands an entry for each goal name, and goalsFor relies on that: it takes an
 * entry apart without looking whether it is there.
 */
const looks: Readonly<Record<GoalName, Looks>> = {
  meso: ['lose_fat_gain_muscle', 'qv-icon-meso', 'appearance', 'fontello-icon-abdominal-muscles'],
  lean: ['lose_fat', 'qv-icon-lose-fat', 'appearance'],
  bulk: ['gain_muscle', 'qv-icon-gain-muscle', 'appearance', 'qv-icon-bicep'],
  lifting: ['get_strong', 'qv-icon-dumbbell2', 'performance', 'fontello-icon-split_clean'],
  healthy: ['be_healthy', 'qv-icon-health', 'wellness'],
  cross_train: ['cross_train', 'ion-ios-color-filter-outline', 'performance'],
  combat_fitness_test_tier_1: ['tactical_tier_1', 'fontello-icon-chevrons', 'performance'],
  football: ['football', 'qv-icon-football', 'performance'],
  soccer: ['soccer', 'qv-icon-soccer', 'performance'],
  basketball: ['basketball', 'qv-icon-basketball', 'performance'],
  baseball: ['baseball', 'qv-icon-baseball', 'performance'],
  running: ['running', 'qv-icon-running', 'performance'],
  triathlon: ['triathlon', 'ion-ios-pulse', 'performance'],
  cognitive_health: ['cognitive_health', 'qv-icon-cognitive-health', 'wellness'],
  sex_olympian: ['sexual_health', 'qv-icon-sex-health', 'wellness'],
  flexibility: ['flexibility', 'fontello-icon-flexibility', 'wellness'],
  martial_arts: ['martial_arts_general', 'fontello-icon-gi', 'performance'],
};

/** In the order in which they stand. */
const first_run = {
  nutrition: 'bulk lean lifting meso healthy',
  alternative: 'bulk lean lifting meso healthy combat_fitness_test_tier_1',
  plain: 'meso lean bulk lifting cross_train running healthy cognitive_health sex_olympian',
};

/**
 * For every offer outside the questionnaire. The order of the ids is the order on the screen.
 */
const everywhere_else = {
  nutrition: 'bulk lean lifting meso healthy football basketball cognitive_health sex_olympian',
  alternative:
    'bulk lean lifting meso healthy cross_train combat_fitness_test_tier_1 football basketball soccer baseball running triathlon cognitive_health sex_olympian flexibility martial_arts',
  plain:
    'meso lean bulk healthy cognitive_health sex_olympian lifting cross_train football soccer basketball baseball running triathlon',
};

/**
 * Two goals have a condition, and the others pass. Football needs the United States. At 17
 * sex_olympian drops out, while 18 keeps it, and so does 0, the age not told.
 */
function isFor(id: GoalName, { country, age }: GoalOffer): boolean {
  if (id === 'football') return country.toLowerCase() === 'us';
  return id !== 'sex_olympian' || age === 0 || age >= 18;
}

/** The goals on offer, in their order. */
export function goalsFor(offer: GoalOffer): Goal[] {
  const { in_questionnaire, alternative, nutrition_edition } = offer;
  const lists = in_questionnaire ? first_run : everywhere_else;
  // With both flags set the nutrition list is used.
  const presentation = nutrition_edition ? 'nutrition' : alternative ? 'alternative' : 'plain';
  // The cast hides a misspelt id from the type check; looks would have no entry for it, and taking
  // that apart below would throw. Two spaces in a row would do the same through an empty id.
  const offered = lists[presentation].split(' ') as GoalName[];
  return offered
    .filter(id => isFor(id, offer))
    .map(id => {
      // Without a fourth entry the usual icon stands in: lean keeps 'qv-icon-lose-fat', while bulk
      // has 'qv-icon-bicep' as its alternative.
      const [word, icon, group, alternative_icon = icon] = looks[id];
      // The nutrition presentation takes the alternative icons as well.
      return { id, word, icon: presentation === 'plain' ? icon : alternative_icon, group };
    });
}
