import { QVApp } from '../app';
import { loadingStopped } from '../common/busy_mask';
import { user_id } from '../common/device';
import { findStore } from '../platform/data';
import { readStored } from '../platform/storage';
import { noteServerId, serverFoodId } from './food_ids';
import type { MadeWrite, OfflineWrites, WriteKind } from './offline_stores';
import { commonFields, type Form } from './request';

/** How one kind of write reaches the server. */
export interface WriteRules<Values> {
  script: string;
  /** What the write is about. Writes about one thing are sent one after another, in the order of their making. */
  subject(values: Values): string;
  /** The fields to post, undefined when there is nothing left to tell the server. */
  form(values: Values): Form | undefined;
  /** Takes in the reply and gives the write that follows from it. `latest` is what the record holds by now, undefined when it was withdrawn. */
  accepted?(sent: Values, reply: string, latest: Values | undefined): MadeWrite | undefined;
  /** What the rest of the app does once the write is through. */
  afterwards?(): void;
  refused?(): void;
}

function exerciseSubject(date_holder: string, ex_ord: number): string {
  return `exercise ${date_holder} ${ex_ord}`;
}

export const write_rules: { [Kind in WriteKind]: WriteRules<OfflineWrites[Kind]> } = {
  exclude_exercise: {
    script: 'profile_exercise_exclusion_new.php',
    subject: values => `exclusion ${values.ex_id}`,
    form: values => ({ ...siteFields(), ex_id: values.ex_id, source: 'training_experience' }),
  },

  delete_exercise: {
    script: 'workouts_delete_exercise.php',
    subject: values => exerciseSubject(values.date_holder, values.exOrder),
    form: values => ({ ...siteFields(), exOrder: values.exOrder, date_holder: values.date_holder }),
  },

  protocol_edited: {
    script: 'workouts_exercise_parameters_change_mobile_test2.php',
    subject: values => exerciseSubject(values.date_holder, values.ex_ord),
    form: values => ({
      ...commonFields(),
      exPerfs: JSON.stringify(values.exPerfs),
      ex_ord: values.ex_ord,
      date_holder: values.date_holder,
      ex_id: values.ex_id,
      protocolType: values.protocol_type,
      modified_by_user: values.modified_by_user,
    }),
  },

  workout_completed: {
    script: 'workouts_record_mobile.php',
    subject: values => `workout ${values.date_holder}`,
    form: values => ({
      user_id: user_id,
      date_holder: values.date_holder,
      duration: values.duration,
    }),
    afterwards() {
      QVApp.notifications.downloadNotificationSingle('completed_workout');
      // The store is there once the nutrition screens were built in this run.
      if (findStore('food_log')) QVApp.nutrition.downloadNutritionData();
      if (readStored('health_data_save_bulk_pending') !== null) {
        QVApp.health.loadHealthKitDataRecurring(true);
      }
    },
  },

  add_exercise: {
    script: 'workouts_exercise_search_add_mobile.php',
    subject: values => exerciseSubject(values.date_holder, values.exOrder),
    form: values => ({
      ...commonFields(),
      exId: values.exId,
      protocol: values.protocol,
      exName: values.exName,
      exOrder: values.exOrder,
      exType: values.exType,
      date_holder: values.date_holder,
      searchTerm: values.searchTerm,
      protocolStoreData: JSON.stringify(values.protocolStoreData),
      modified_by_user: values.modified_by_user,
    }),
    accepted(sent, _reply, latest) {
      if (!latest || isSame(sent.protocolStoreData, latest.protocolStoreData)) return undefined;
      return {
        kind: 'protocol_edited',
        values: {
          exPerfs: latest.protocolStoreData,
          ex_ord: latest.exOrder,
          ex_id: latest.exId,
          date_holder: latest.date_holder,
          protocol_type: latest.protocol,
          modified_by_user: latest.modified_by_user,
        },
      };
    },
    afterwards() {
      // The store is there once the training screens were built in this run.
      if (findStore('exercises_store')) QVApp.plan.downloadTrainingData('add_exercise');
    },
    refused: () => loadingStopped(),
  },

  edit_food: {
    script: 'nutrition_update_food_quantity.php',
    subject: values => `food ${values.nutrition_record_id}`,
    form: values => ({
      ...commonFields(),
      date_holder: values.date_holder,
      serv_num: values.serv_num,
      weight: values.weight,
      nutrition_record_id: values.nutrition_record_id,
      meal_class_number: values.meal_class_number,
    }),
  },

  remove_food: {
    script: 'nutrition_food_log_remove.php',
    subject: values => `food ${values.nutrition_record_id}`,
    form(values) {
      const nutrition_record_id = serverFoodId(values.nutrition_record_id);
      // An entry that never got an id isn't in the server's log.
      if (nutrition_record_id < 0) return undefined;
      return { ...commonFields(), date_holder: values.date_holder, nutrition_record_id };
    },
  },

  add_food: {
    script: 'nutrition_add_to_food_log.php',
    subject: values => `food ${values.provisional_id}`,
    form: values => ({
      ...commonFields(),
      date_holder: values.date_holder,
      NDB_no: values.NDB_no,
      meal_of_day: values.meal_no,
      serving_number: values.serving_number,
      serving_type: values.serving_type,
      weight: values.quantity_in_grams,
      entry_source: values.entry_source,
      searchTermCleaned: values.nutrition_search_term,
      positionSelected: values.nutrition_search_position,
    }),
    accepted(sent, reply, latest) {
      const nutrition_record_id = noteServerId(sent.provisional_id, reply);
      if (!nutrition_record_id || !latest || isSame(sent, latest)) return undefined;
      return {
        kind: 'edit_food',
        values: {
          serv_num: latest.serving_number,
          weight: latest.serving_number * latest.quantity_in_grams,
          meal_class_number: latest.meal_no,
          nutrition_record_id,
          date_holder: latest.date_holder,
        },
      };
    },
  },
};

function siteFields(): Form {
  return { mobileSite: 'true', user_id: user_id };
}

function isSame(one: unknown, other: unknown): boolean {
  return JSON.stringify(one) === JSON.stringify(other);
}
