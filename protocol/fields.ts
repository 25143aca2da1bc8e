/** What many requests have in common. On the way all fields are texts; the types say what stands in them. */

/** A day, such as "2026-12-27". */
export type Day = string;
/** A day and its time, such as "2026-12-27 09:30:00". */
export type Moment = string;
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
  write_number: number;
}

/** Who asks. */
export interface User {
  mobileSite: Noted<string | boolean>;
  /**
   * The account's number, from 2 on: "1" is somebody without an account where it is asked how sets are shown. Nobody is
   * signed in where it is "0", empty or missing: the cookie then tells who it is.
   */
  user_id: string | null;
}

export interface UserOfVersion extends User {
  mobileVersion: Noted;
}

/** In which language the reply is to be. */
export interface Language {
  /** Such as "en". */
  language: string;
  /** Such as "en-us". */
  locale: Noted;
}

/** About a day of the user's. */
export interface OfDay extends UserOfVersion {
  date_holder: Day;
}

/**
 * The units of the sets in a request, and of those in its answer: "metric" or "us_customary". A phone goes on in its own for a
 * while after another device has changed the account's. Where nothing stands, they are the account's.
 */
export interface InUnits {
  measurement_system?: string | null;
}

/** The app's edition in the stores. */
export interface Edition {
  app_horizontal_version: Noted;
}
