/** What the phone of the ready account has stored. */
export const signed_in = { session: '100001', ab_test_type: 'settled', healthkit_authorized: 'true' };

/** The same, with no questions before and after its workouts. */
export const unasked = { ...signed_in, recovery_disabled: '1', fatigue_disabled: '1' };
