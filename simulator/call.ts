import { randomBytes } from 'node:crypto';
import type { Answer, Script, Sent } from '../protocol';
import { isDay } from './dates';
import type { Page } from './page';
import {
  type Account,
  newAccount,
  newVisitor,
  type Person,
  type Planner,
  preference,
  readyAccount,
  setPreference,
  timeWhereTheyAre,
  type Visitor,
  type World,
} from './world';

/** What goes out: a bare word or number, a sentence, a whole page, or data sent as JSON. */
export type Reply = string | Sentence | Page | object | null;

type NamesIn<Fields> = Fields extends unknown ? keyof Fields & string : never;

/** A request to a script. */
export type CallOf<Name extends Script> = Call<NamesIn<Sent<Name>>>;

/** What answers to each script. */
export type Endpoints = { readonly [Name in Script]: (call: CallOf<Name>) => Answer<Name> | Sentence };

/** A text that a person reads, told apart from bare words for the hostile mode. */
export class Sentence {
  constructor(readonly text: string) {}
}

/** A request that the server doesn't accept. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

/** One request as an endpoint sees it: its fields, and the user who sent it. */
export class Call<in Field extends string = never> {
  /** Set when the request came without a cookie and needed a visitor. */
  new_cookie = '';
  /** The write has been carried out: only its reply is wanted. */
  is_repeat = false;
  /** To be set where the reply is long, and doesn't follow from what the write has changed alone. */
  is_reply_made_anew = false;

  constructor(
    readonly world: World,
    readonly fields: Record<string, string>,
    private readonly cookie: string,
    readonly now: Date,
  ) {}

  text(name: Field): string {
    return this.fields[name] ?? '';
  }

  number(name: Field): number {
    const value = Number(this.text(name) || Number.NaN);
    if (!Number.isFinite(value)) throw new Refusal(400, `${name} is no number`);
    return value;
  }

  day(name: Field | 'date_holder' = 'date_holder'): string {
    const date = this.fields[name] ?? '';
    if (!isDay(date)) throw new Refusal(400, `${name} is no day`);
    return date;
  }

  json(name: Field): unknown {
    try {
      return JSON.parse(this.text(name));
    } catch {
      throw new Refusal(400, `${name} is no JSON`);
    }
  }

  /** The app's. Not every request says it, so the last one that did counts for its person. */
  get language(): string {
    return this.fields.language || this.knownPerson?.language || 'en';
  }

  /** Today where the user is. */
  get today(): string {
    return timeWhereTheyAre(this.now, this.knownPerson).slice(0, 10);
  }

  /** Keeps what the phone says of itself with some requests for all others. */
  rememberPhone(): void {
    const person = this.knownPerson;
    if (!person) return;
    if (this.fields.language) person.language = this.fields.language;
    const time_zone = Number.parseFloat(this.fields.time_zone ?? '');
    if (Math.abs(time_zone) <= 14) person.time_zone = time_zone;
    if ('days' in person) Object.assign(person, { today: this.today });
  }

  private get knownPerson(): Person | undefined {
    return this.userId
      ? this.world.accounts.find(account => account.user_id === this.userId)
      : this.knownVisitor;
  }

  get knownVisitor(): Visitor | undefined {
    return this.world.visitors.find(({ cookie }) => cookie === (this.cookie || this.new_cookie));
  }

  /** The account's number; 0 for a visitor. */
  get userId(): number {
    return userIdOf(this.fields);
  }

  /** The signed-in account. A number that nobody has gets an account like the ready one. */
  get account(): Account {
    if (!this.userId) throw new Refusal(403, 'Nobody is signed in.');
    const known = this.world.accounts.find(account => account.user_id === this.userId);
    if (known) return known;
    const account = readyAccount(this.userId, this.now);
    this.world.accounts.push(account);
    return account;
  }

  /** The visitor of this request's cookie. Without a cookie this makes a new visitor: it is for what a visitor tells. */
  get visitor(): Visitor {
    this.recallVisitor();
    const cookie = this.cookie || this.new_cookie || randomBytes(12).toString('hex');
    if (!this.cookie) this.new_cookie = cookie;
    if (this.knownVisitor) return this.beginAnew(this.knownVisitor);
    const visitor = { ...newVisitor(cookie), phone: this.fields.write_phone };
    this.world.visitors.push(visitor);
    return visitor;
  }

  /** A log-out gives the phone another name: answers after that are those of another visitor, who has said nothing before. */
  private beginAnew(visitor: Visitor): Visitor {
    const { write_phone } = this.fields;
    if (this.userId || !write_phone || visitor.phone === write_phone) return visitor;
    const is_other = visitor.phone !== undefined;
    return Object.assign(visitor, is_other && newVisitor(visitor.cookie), { phone: write_phone });
  }

  /** A phone without a cookie that has told something before gets the same one again, unless that opens an account. */
  recallVisitor(): void {
    const { write_phone } = this.fields;
    if (this.cookie || this.userId || !write_phone) return;
    const known = this.world.visitors.find(({ phone, user_id }) => phone === write_phone && !user_id);
    this.new_cookie ||= known?.cookie ?? '';
  }

  get hasCookie(): boolean {
    return this.cookie !== '';
  }

  /** Whether the sets of the request, and those of its answer, are in kilograms and kilometres. */
  get isMetric(): boolean {
    return (this.fields.measurement_system || preference(this.account, 'measurement_system')) === 'metric';
  }

  get person(): Person {
    return this.userId ? this.account : this.visitor;
  }

  /**
   * The user to plan for: the account, or an account as the visitor's answers would make it. That shows a week as all
   * others: the workout that a new user finds on the day of the sign-up comes on top.
   */
  get planner(): Planner {
    if (this.userId) return this.account;
    const account = { ...newAccount(0, this.now), sign_up_date: '', today: this.today };
    if (this.knownVisitor) takeOver(account, this.knownVisitor);
    return account;
  }
}

/**
 * The number of the account that a request names; 0 for none. It is believed, so that tests sign in by a number: a server
 * for real users believes only the cookie of that account.
 */
export function userIdOf(fields: Record<string, string>): number {
  return /^[1-9]\d{0,14}$/.test(fields.user_id ?? '') ? Number(fields.user_id) : 0;
}

/** Puts a visitor's answers and settings on top of an account. */
export function takeOver(account: Account, visitor: Visitor): void {
  account.language = visitor.language;
  account.time_zone = visitor.time_zone;
  for (const { type, ...values } of visitor.preferences) setPreference(account, type, values);
  if (visitor.equipment.length > 0) account.equipment = [...visitor.equipment];
  account.muscles_schedule.push(...visitor.muscles_schedule);
  account.exclusions.push(...visitor.exclusions);
  Object.assign(account.account_settings, visitor.account_settings);
}
