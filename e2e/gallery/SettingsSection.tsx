/*
 * Shows the auto-lock setting alone, with no props passed.
 */
import { AutoLock } from 'app/core/settings/AutoLock';

export function SettingsSection() {
  return <AutoLock />;
}
