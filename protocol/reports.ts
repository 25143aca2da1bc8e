import type { Edition, Json, Moment, Noted, Nothing, User, UserOfVersion } from './fields';

/** Something that the user did. */
export interface UsageEvent {
  /** The same for each upload of the event. */
  id: string;
  feature: string;
  user: string;
  action: string;
  source: string;
  detail: string;
  timestamp: Moment;
}

/** The phone of somebody who may have no account yet. */
interface DeviceProfile extends Partial<Edition> {
  mobileSite: Noted;
  mobileVersion: Noted;
  /** A number that the phone has given itself. Another one with the same cookie is a new visitor, who has said nothing. */
  pre_auth_identifier: string | undefined;
  ab_test_type: string | null | undefined;
  locale: string;
  language: string;
  time_zone: Noted;
  time_zone_name: Noted;
  date_holder: Noted<Moment>;
  os_type: Noted;
  os_version: Noted;
  device_model: Noted;
  device_type: Noted;
  device_resolution: Noted;
  device_pixel_ratio: Noted<number | string>;
}

/** How the app is used, and what it runs on. Nobody waits for an answer. */
export interface ReportScripts {
  /** Asked by HEAD: whether there is a connection. */
  server_check: { sent: { rand: Noted<number> }; answer: Nothing };
  store_pre_auth_data: { sent: DeviceProfile; answer: [{ biometrics_dashboard_on: 'YES' | 'NO' }] };
  /** Events that have waited, which may come twice: their `id` tells. Unanswered they come again, with all that followed. */
  sqm_data_mobile: { sent: { mobileSite: Noted; sqm_data: Noted<Json<UsageEvent[]>> }; answer: Nothing };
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
      time_stamp: Noted<number>;
    };
    answer: Nothing;
  };
}
