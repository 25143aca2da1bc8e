import type { Edition, HoursFromUtc, Json, Moment, Noted, Nothing, User, UserOfVersion } from './fields';

/** Something that the user did. */
export interface UsageEvent {
  /** The same for each upload of the event. */
  id: string;
  /** The part of the app, such as "timer", and what was done there, such as "pause". */
  feature: string;
  action: string;
  /** The account's number, or the `pre_auth_identifier`. */
  user: string;
  /** Always "mobile". */
  source: string;
  /** What else there is to say; mostly empty. */
  detail: string;
  timestamp: Moment;
}

/** The phone of a user who may have no account yet. The first report may leave some fields empty. */
interface DeviceProfile extends Partial<Edition> {
  mobileSite: Noted;
  mobileVersion: Noted;
  /** A number that the phone has given itself, such as "882728144". Another one with the same cookie is a new visitor. */
  pre_auth_identifier: string | undefined;
  ab_test_type: string | null | undefined;
  /** As in `Language`. */
  locale: string;
  language: string;
  time_zone: Noted<HoursFromUtc>;
  /** Such as "America/New_York". */
  time_zone_name: Noted;
  date_holder: Noted<Moment>;
  os_type: Noted;
  os_version: Noted;
  device_model: Noted;
  /** "Phone" or "Tablet". */
  device_type: Noted;
  /** "390x844", in the web view's pixels. */
  device_resolution: Noted;
  device_pixel_ratio: Noted<number | string>;
}

/** How the app is used, and what it runs on. Nobody waits for an answer. */
export interface ReportScripts {
  /** Asked by HEAD: whether there is a connection. `rand` is any number: so no reply comes from a cache. */
  server_check: { sent: { rand: Noted<number> }; answer: Nothing };
  /** Describes the phone at its first start, and after each log-out. */
  store_pre_auth_data: { sent: DeviceProfile; answer: [{ biometrics_dashboard_on: 'YES' | 'NO' }] };
  /** Events that have waited, which may come twice: their `id` tells. Unanswered they come again, with all that followed. */
  sqm_data_mobile: { sent: { mobileSite: Noted; sqm_data: Noted<Json<UsageEvent[]>> }; answer: Nothing };
  /** One event of a user who isn't signed in, sent at once. */
  sqm_data_mobile_single: {
    sent: { pre_auth_identifier: Noted; feature: Noted; action: Noted; rand: Noted<number> };
    answer: Nothing;
  };
  /** The phone has lost what the app had stored. */
  store_localstorage_forcecleared: { sent: User & { pre_auth_identifier: Noted }; answer: Nothing };
  /** When the app was installed or updated. */
  save_package_date_information: {
    sent: {
      mobileSite: Noted;
      pre_auth_identifier: Noted;
      type: Noted<'install' | 'latest_update'>;
      value: Noted<Moment>;
      time_pulled: Noted<Moment>;
    };
    answer: Nothing;
  };
  /** Where a finger has touched the screen, in the web view's pixels. */
  store_tap_behavior: {
    sent: UserOfVersion & {
      tracking_type: Noted;
      x_pos: Noted<number>;
      y_pos: Noted<number>;
      page_source: Noted;
      script_time: Noted<Moment>;
    };
    answer: Nothing;
  };
  /** How far a page was scrolled, in pixels: in the end, at most, and as far as it goes. */
  store_scroll_behavior: {
    sent: UserOfVersion & {
      page: Noted;
      final_scroll: Noted<number>;
      max_user_scroll: Noted<number>;
      max_possible_scroll: Noted<number>;
    };
    answer: Nothing;
  };
  /** An error that nobody caught. */
  store_script_error: {
    sent: {
      user_id: Noted;
      pre_auth_identifier: Noted;
      does_event_bubble: Noted<boolean>;
      column_number: Noted<number>;
      is_composed: Noted<boolean>;
      error_stack: Noted;
      event_phase: Noted<number>;
      file_name: Noted;
      is_trusted: Noted<boolean>;
      line_number: Noted<number>;
      message: Noted;
      target: Noted;
      /** In milliseconds since 1970. */
      time_stamp: Noted<number>;
    };
    answer: Nothing;
  };
}
