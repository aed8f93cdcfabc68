import { formatEvent, type TrackingActionType, TrackingCategory } from './vocabulary';

test.each<[TrackingActionType, TrackingCategory, name: string, event: string]>([
  ['Click', 'Settings', 'Change Pin Lock Method', 'click_settings_change-pin-lock-method'],
  ['KeyPress', 'Send', 'Search Select Token', 'key-press_send_search-select-token'],
  ['Noop', 'Authenticate', 'Pincode - Success', 'noop_authenticate_pincode-success'],
  ['Noop', 'MigrateMPC', "Can't Create MPCWallet", 'noop_migrate-mpc_cant-create-mpc-wallet'],
  ['Access', TrackingCategory.FeatureIntro, '', 'access_feature-introduction_'],
  ['Access', TrackingCategory.PopOver, 'browser control', 'access_pop-over_browser-control'],
  ['Click', TrackingCategory.DApps, 'cta_button', 'click_d-apps_cta-button'],
])('%s, %s and "%s" give %s', (actionType, category, name, event) => {
  expect(formatEvent(actionType, category, name)).toBe(event);
});
