import { ENABLE_EVENT_DEBUG_LOG, TRACKING_URL } from 'app/core/config/buildConfig';
import { device } from 'app/platform/device';
import { randomUUID } from 'app/platform/random/randomUUID';
import { withinTime } from 'kits/withinTime';
import type { TrackingStore } from './TrackingStore';

export const EventType = { IDENTIFY: 'identify', TRACK: 'track', SCREEN: 'screen' } as const;
export type EventType = (typeof EventType)[keyof typeof EventType];

export const HEARTBEAT = 'heartbeat';

export interface AnalyticsEvent {
  type: EventType;
  data: { event?: string; [field: string]: unknown };
}

/** The data about the device that each event contains. */
export function platformData() {
  const isPhone = device.isIOS || device.isAndroid;
  return {
    build_version: device.appVersion,
    device_name: device.name,
    device_id: device.getUniqueId(),
    platform_name: isPhone ? device.osName : 'Unsupported Platform',
    platform_version: isPhone ? device.osVersion : undefined,
  };
}

/** The time now in UTC, such as "2026-01-31 23:59:59". */
export const getTimestamp = (): string => new Date().toISOString().slice(0, 19).replace('T', ' ');

/** Completes an event for the collector. The event's own fields override the added ones. */
export function createEventData(
  { type, data }: AnalyticsEvent,
  storage: TrackingStore,
  platform: Partial<ReturnType<typeof platformData>>,
): AnalyticsEvent {
  const { userId, sessionId } = storage.getConfig();
  const generated = {
    user_id: userId,
    uuid: randomUUID(),
    session_id: sessionId,
    timestamp: getTimestamp(),
    ref: type === EventType.IDENTIFY ? undefined : storage.getData().latestEvent,
  };
  return { type, data: { ...platform, ...generated, ...data } };
}

/** A heartbeat is sent every two seconds. Without a limit, requests to an unresponsive collector would pile up. */
const LIMIT_MS = 10_000;

/** Sends events to the collector. Events that can't be delivered are lost. */
export class AppTrackingApi {
  readonly #url: string;
  readonly #platform = platformData();

  constructor({ trackingUrl = `${TRACKING_URL}/track` } = {}) {
    this.#url = trackingUrl;
  }

  async trackEvents(events: AnalyticsEvent[], storage: TrackingStore): Promise<void> {
    try {
      const completed = events.map(event => createEventData(event, storage, this.#platform));
      if (ENABLE_EVENT_DEBUG_LOG) completed.forEach(logEvent);
      await withinTime(LIMIT_MS, async signal => {
        // Whatever the response is, the collector has received the events.
        const answer = await fetch(this.#url, {
          method: 'POST',
          headers: {
            Authorization: `Basic ${storage.getConfig().apiKey}`,
            'Content-Type': 'application/json',
          },
          body: JSON.stringify({ events: completed }),
          signal,
        });
        // A browser treats a request as unfinished until its response has been read.
        await answer.text();
      });
      const latestEvent = events.at(-1)?.data.event;
      if (latestEvent && latestEvent !== HEARTBEAT && latestEvent !== EventType.IDENTIFY) {
        storage.setData({ ...storage.getData(), latestEvent });
      }
    } catch (error) {
      Log.error('trackingEventsError', error);
    }
  }
}

function logEvent(event: AnalyticsEvent): void {
  if (event.data.event === HEARTBEAT) return;
  Log.debug('Event:', event);
  Log.debug('You can disable event log in AppTrackingApi class');
}
