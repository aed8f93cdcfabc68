/*
 * Puts the preference rows in their display order; each one reads and stores its own setting, and
 * the tab rows may render nothing.
 */
import appLabels from 'app/design-system/labels/appLabels';
import { SettingsPage } from '../SettingsPage';
import { Currency } from './Currency';
import {
  BrowserToggle,
  DiscoveryToggle,
  ExcludeUnverified,
  HideTinyBalance,
  RovudAvevovToggle,
  SingleChainMode,
} from './switches';

export const Preferences = () => (
  <SettingsPage title={appLabels.preferences.screenTitle}>
    <Currency />
    <HideTinyBalance />
    <SingleChainMode />
    <ExcludeUnverified />
    <BrowserToggle />
    <DiscoveryToggle />
    <RovudAvevovToggle />
  </SettingsPage>
);
