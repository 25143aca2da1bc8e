/**
 * What the app and its coaching server say to each other: every script that the server answers, with the fields that
 * the app sends to it and what comes back. It is all that a server of your own must know; the one in `simulator/` is an
 * example.
 *
 * The app posts a form to `/Scripts/<name>.php` and sends the visitor's cookie along. A reply has the status 200 and is
 * a text: a bare word or number, a sentence for the user, or JSON. Anything else, and any page of HTML, is a failure.
 * Your server may leave aside fields that stand in no type. Types such as `Day` and `ZeroOrOne` say in `fields.ts` how their
 * values are written. Phones know the scripts by names that may look odd: each has a line that says what it does.
 *
 * What changes the user's data, a write, says which phone it comes from, what it is about, and its number: `WriteFields`. The
 * phone sends it until it was answered, also after days, and so does the browser by itself: so the same may arrive twice, or
 * long after the phone has given up on it. Carry out each number once, and none after a newer one of that phone about that
 * thing; what isn't new gets the reply of the newest. Two at a time about one thing wait for each other. Keep the number
 * together with what the write has changed, for as long as a phone may be switched off: a year will do. A long reply, such as a
 * plan, can be made anew. What you refuse, or fail at, has not been carried out, and may come again under its number. Without
 * this a food may be there twice, and an older set take the place of a newer one, where a reply gets lost.
 *
 * The cookie tells which user asks. Anybody could send the `user_id` of another user, so trust the number only with a cookie
 * that has signed in to that account. It is `Secure`, `HttpOnly` and `SameSite=Lax`, and lasts for 400 days, as long as browsers
 * keep any.
 *
 * | what comes                                      | what it gets                                                     |
 * | ----------------------------------------------- | ---------------------------------------------------------------- |
 * | an answer or a setting, without a cookie        | a visitor's cookie, for one `write_phone` always the same        |
 * | a sign-up or a sign-in                          | a new cookie, which opens the account; the one before ends       |
 * | the same again, since its reply got lost        | the cookie that the first reply had                              |
 * | `check_core_user_data`, at each start           | its cookie for another 400 days: no password is asked for again  |
 * | `log_out`, `delete_account`                     | the end of its cookie                                            |
 * | a new `write_phone` or `pre_auth_identifier`    | a new visitor, who has said nothing, with the same cookie        |
 * | anything else                                   | no cookie, whether it comes with one or not                      |
 *
 * The app sends answers, settings, sign-ups and sign-ins one after another, while others go out together, and each would bring
 * a visitor of its own. No phone without a cookie gets one that opens an account, but by its sign-up or sign-in. A log-out
 * without a connection tells nobody, so the cookie then opens the account until the next sign-in. After each log-out or deletion
 * the phone has both new names. `store_pre_auth_data` reports the second, maybe long after the first answers: they belong to
 * one visitor. `server_check` and `sqm_data_mobile_single` come without the cookie.
 *
 * A server for real users keeps three more rules. The one in `simulator/` breaks some for its tests, and says where:
 *
 * - Refuse requests whose `Origin` isn't the app's own address.
 * - The id of a Google account, which comes in place of a password, is no secret. Let it open an account on a new phone only
 *   after a link in a mail: the sentence that answers `stringtest_login` can say so.
 * - No log keeps the cookie, `Password`, `password_contents` or `login_password`.
 *
 * Where the server has signed a phone out, it answers with the status 401 or 403 and a sentence or nothing, never with a page:
 * networks that want a log in of their own give those. The app then goes on, and offers the login.
 *
 * The app may come from another address than the server's, which the build's setting `VITE_COACHING_SERVER` names. The
 * replies then need two headers, or the browser keeps them from the app: `Access-Control-Allow-Origin` with the app's
 * address, and `Access-Control-Allow-Credentials: true`. Nothing is asked in advance, since all requests are forms or
 * `HEAD`. Both addresses belong to one site, such as `app.example.org` and `coach.example.org`: browsers keep back the
 * cookies of others, and the account would begin without the visitor's answers.
 *
 * What the user can tell the coach stands in `answers.ts` and `settings.ts`, pages and files besides the scripts in
 * `addresses.ts`. A new user needs eight scripts, from the first answer to the first set that is done: `first_set.md` shows
 * each as it goes over the line. While others are missing, their screens say so. In development (`npm run dev`) the browser's
 * console names what no screen shows of a reply, and what it would need.
 *
 * The types are gone in the finished app, and the few lists are in it. What comes from outside is checked when it arrives:
 * see `Unread`.
 */

import type { AccountScripts } from './account';
import type { InsightScripts } from './insights';
import type { NutritionScripts } from './nutrition';
import type { PlanScripts } from './plan';
import type { PreferenceScripts } from './preferences';
import type { ReportScripts } from './reports';
import type { WorkoutScripts } from './workout';

export interface Scripts
  extends ReportScripts,
    AccountScripts,
    PreferenceScripts,
    PlanScripts,
    WorkoutScripts,
    NutritionScripts,
    InsightScripts {}

/** The name of a script, without its ending. */
export type Script = keyof Scripts;

/** The fields that go to a script. */
export type Sent<Name extends Script> = Scripts[Name]['sent'];

/** What a script answers. */
export type Answer<Name extends Script> = Scripts[Name]['answer'];

/** A record as it has just arrived: its members have the names that are written down here, but may hold anything. */
export type Unread<Row> = { readonly [Name in keyof Row]?: unknown };

export type { AccountData, LoginSource } from './account';
export type * from './addresses';
export type * from './answers';
export type * from './charts';
export type { WriteFields } from './fields';
export type * from './insights';
export type * from './nutrition';
export type * from './plan';
export type * from './preferences';
export type * from './settings';
export type * from './workout';
