import { TRACKING_API_KEY } from 'app/core/config/buildConfig';
import { device } from 'app/platform/device';
import { keyValueStore } from 'app/platform/keyValueStore';
import { AppTrackingApi } from './AppTrackingApi';
import { QuillAnalytics } from './QuillAnalytics';
import { randomUUID } from './randomUUID';
import { TrackingStore } from './TrackingStore';

/** Begins the session of this launch, under the name that the installation has had from the first. */
export async function openCollector(
  commonProperties: Record<string, unknown>,
): Promise<QuillAnalytics> {
  const storage = new TrackingStore(keyValueStore);
  await storage.initialStore();
  const collector = new QuillAnalytics(storage, new AppTrackingApi());
  collector.initialize(TRACKING_API_KEY, {
    sessionId: randomUUID(),
    userId: randomUUID(),
    force: true,
    deviceId: device.getUniqueId(),
    buildVersion: device.appVersion,
    commonProperties,
  });
  return collector;
}
