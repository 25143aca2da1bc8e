import type { CallOf, Endpoints } from './call';
import { newVisitor } from './world';

const accepted = (): '' => '';

/** Reports about use and device: read in the log, not in the world. */
export const report_endpoints = {
  server_check: accepted,
  store_pre_auth_data: storeProfile,
  sqm_data_mobile: accepted,
  sqm_data_mobile_single: accepted,
  store_localstorage_forcecleared: accepted,
  save_package_date_information: accepted,
  store_tap_behavior: accepted,
  store_scroll_behavior: accepted,
  store_script_error: accepted,
} satisfies Partial<Endpoints>;

/** A profile that comes with a cookie names its visitor; another identity starts empty. */
function storeProfile(call: CallOf<'store_pre_auth_data'>): [{ biometrics_dashboard_on: 'NO' }] {
  const identifier = call.text('pre_auth_identifier');
  if (call.hasCookie) {
    const { visitor } = call;
    if (visitor.pre_auth_identifier && visitor.pre_auth_identifier !== identifier) {
      Object.assign(visitor, newVisitor(visitor.cookie), { phone: undefined });
    }
    visitor.pre_auth_identifier = identifier;
    visitor.ab_test_type = call.text('ab_test_type');
    visitor.locale = call.text('locale');
  }
  return [{ biometrics_dashboard_on: 'NO' }];
}
