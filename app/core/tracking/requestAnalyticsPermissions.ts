import { screenViews } from 'app/platform/screenViews';

/** Lets the platform count screens if the person agrees. The wallet's own events don't depend on it. */
export async function requestAnalyticsPermissions(): Promise<void> {
  try {
    screenViews.setEnabled(await screenViews.requestPermission());
  } catch (error) {
    Log.error('requestAnalyticsPermissions', error);
  }
}
