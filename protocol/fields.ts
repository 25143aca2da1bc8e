/** What many requests have in common. On the way all fields are texts; the types say what stands in them. */

/** A day, such as "2026-12-27". */
export type Day = string;
/** A day and its time where the user is, such as "2026-12-27 09:30:00". */
export type Moment = string;
/** A number of minutes, such as 45. */
export type Minutes = number;
/** "1" for yes, "0" for no. */
export type ZeroOrOne = string;
/** The hours by which the user's clock is ahead of UTC: "2.00" in Berlin in summer, "-4.00" in New York, "5.5" in India. */
export type HoursFromUtc = string;
/** A text that holds such a value as JSON. */
export type Json<_Value> = string;
/** The server takes a note of it and plans nothing by it. */
export type Noted<Value = string> = Value | null | undefined;
/** Nothing is to be said: the status is the answer. */
export type Nothing = '';
/** A text in the user's language, for the screen. */
export type Sentence = string;

/**
 * Goes with all that changes the user's data. The server carries out each number once, and never an older one after a newer
 * one of the same phone about the same thing.
 */
export interface WriteFields {
  /** A random text that nobody else can know. */
  write_phone: string;
  /** Such as "exercise 2026-12-27 3". */
  write_about: string;
  /** Higher than all before it of that phone. */
  write_number: number;
}

/** The user who asks. */
export interface User {
  /** Always "true". */
  mobileSite: Noted<string | boolean>;
  /**
   * The account's number, from 2 on. Where it is "0", empty or missing, nobody is signed in, and the cookie tells which
   * visitor asks. "1" comes with `stringtest_mobile_protocol_formats` alone, from a phone without an account.
   */
  user_id: string | null;
}

export interface UserOfVersion extends User {
  /** Which form the app's requests have: "6". */
  mobileVersion: Noted;
}

/** The language of the reply. */
export interface Language {
  /** Two letters, such as "en". */
  language: string;
  /** The phone's, such as "en-US" or "en-us". */
  locale: Noted;
}

/** About a day of the user's. */
export interface OfDay extends UserOfVersion {
  /** That day, whenever the request is sent. */
  date_holder: Day;
}

/**
 * The units of the sets in a request, and of those in its answer. After another device has changed the account's units, a
 * phone goes on in the old ones for a while.
 */
export interface InUnits {
  /** "metric", "us_customary", or empty for the account's own. */
  measurement_system?: string | null;
}

/** The app's edition in the stores, such as "nutrition" or "running"; empty for the usual one. */
export interface Edition {
  app_horizontal_version: Noted;
}
