import type {
  Day,
  Edition,
  HoursFromUtc,
  Language,
  Moment,
  Noted,
  Nothing,
  OfDay,
  Sentence,
  User,
  UserOfVersion,
  ZeroOrOne,
} from './fields';
import type { SettingName } from './settings';

/** The user's account as the server knows it. What an account doesn't have is null; a missing member says nothing. */
export interface AccountData {
  user_name: string;
  sign_up_date: Moment;
  /** "connected" while a wearable is linked, else empty. */
  fitbit: string;
  jawbone: string;
  /** "male" or "female". */
  gender: string;
  /** "YES" until the user has rated the app. */
  android_user_notreviewed: string;
  /** The experiment that the user takes part in; empty for none. */
  ab_test_type: string;
  /** As the phone has sent it with the sign-up. */
  pre_auth_identifier: string;
  adaptive_progression: ZeroOrOne;
  /** Two letters, such as "us". */
  country: string;
  account_settings: Partial<Record<SettingName, string>>;
  /** From "1" for easy to "5" for intense. */
  difficulty_level: string;
}

/** Empty for an e-mail address with a password. */
export type LoginSource = 'google_login' | '';

interface SavedSetting extends OfDay, Edition {
  setting: SettingName;
  /** Its value as in `settings.ts`, or "remove_setting" to switch it off. */
  option: string;
}

/** Signing up and in, and what belongs to the account itself. */
export interface AccountScripts {
  /**
   * Judges what was typed into a field of the sign-up, or all of it. The app knows a taken address by a word in the
   * sentence's markup: `<span class='email_unavailable'>This address has an account already.</span>`.
   */
  stringtest_registration_validation: {
    /** `validation_source` is "form_user_name", "form_email" or "form_password", and "all" for the whole form. */
    sent: Language & { mobileSite: Noted<boolean>; validation_source: string } & (
        | { validation_contents: string }
        | {
            username_contents: string;
            email_contents: string;
            password_contents: string;
            login_source: LoginSource;
          }
      );
    answer: 'validated' | Sentence;
  };
  /**
   * Signs up: makes the account, which begins with what the visitor has answered. The visitor keeps that: where no reply came
   * in time, the same person may sign up with another address. The same again is the same account. What can't be had is
   * refused in the validation before: after any other answer here the app tries to log in.
   */
  registration_simplified_test2: {
    sent: Language &
      Edition & {
        mobileSite: Noted<boolean>;
        mobile_version: Noted;
        user_name: string;
        Email: string;
        /** With a Google account its user id. */
        Password: string;
        login_source: LoginSource;
        /** The kind of plan that the edition builds, such as "running", and which answers it presets, "goal muscles". */
        app_type: Noted;
        app_type_scope: Noted;
        /** As in `store_pre_auth_data`. */
        pre_auth_identifier: string | undefined;
        /** "metric" or "us_customary". */
        system_of_measurement: string;
      };
    answer: { user_id: number };
  };
  /** Signs in: answers with the account's number, such as "100001", or with a sentence that says why not. */
  stringtest_login: {
    sent: Language & {
      mobileSite: Noted<boolean>;
      login_email: string;
      /** With a Google account its user id. */
      login_password: string;
      login_source: LoginSource;
      login_submit: Noted;
      pre_auth_identifier: Noted;
    };
    answer: string | Sentence;
  };
  /** Whether an address has an account: asked before a sign-in with Google. */
  check_if_account_exists: { sent: UserOfVersion & { email: string }; answer: 'yes' | 'no' };
  /** The same for a user who has forgotten the password: "email_unavailable" is an address that has an account. */
  email_exists: {
    /** `validation_contents` is the address. */
    sent: { mobileSite: Noted<boolean>; validation_source: Noted; validation_contents: string };
    answer: 'validated' | 'email_unavailable';
  };
  /** Mails a link for a new password. */
  forgot_password: { sent: { mobileSite: Noted<boolean>; Email: Noted }; answer: Nothing };
  /** Asked at each start. */
  check_core_user_data: { sent: User; answer: [AccountData] };
  /** Describes the phone, once an install. */
  save_core_user_data_once: {
    sent: UserOfVersion & {
      time_zone: Noted<HoursFromUtc>;
      phone_version: Noted;
      /** "Phone" or "Tablet". */
      device_type: Noted;
      user_agent: Noted;
    };
    answer: Nothing;
  };
  /** Where push messages reach the phone: its id at a service for these, and as `type` its system, such as "Android". */
  notification_deviceid_save: {
    sent: UserOfVersion & { date_holder: Noted<Day>; device_id: Noted; type: Noted };
    answer: Nothing;
  };
  /** Keeps one of the settings that say how the app itself behaves. */
  account_settings_update: { sent: SavedSetting; answer: Nothing };
  /** The same for a visitor. */
  account_settings_update_nonauth: { sent: SavedSetting; answer: Nothing };
  /** Ends the cookie. A phone without a connection says nothing, and logs out all the same. */
  log_out: { sent: UserOfVersion; answer: Nothing };
  /** Deletes the account with all its data. One that is gone already, since the first reply got lost, is answered alike. */
  delete_account: { sent: UserOfVersion; answer: Nothing };
  /** A message to the makers. */
  feedback_mailer: {
    sent: UserOfVersion & {
      body_message: Noted;
      /** Where it was written: "settings" or "dialog". */
      source: Noted;
      os_type: Noted;
      os_version: Noted;
      device_type: Noted;
    };
    answer: Nothing;
  };
  /**
   * Ends the link to a wearable. It is made on pages of the server, which begin at `Oauth/fitbit_authenticate_new_user.php`.
   */
  wearable_disconnect_user: { sent: UserOfVersion; answer: Nothing };
  /** The steps that a wearable has counted on a day, such as "8042"; "0" where nothing is known. */
  wearables_check_total_steps: { sent: OfDay; answer: string };
}
