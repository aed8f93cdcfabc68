import { ENABLE_EVENT_DEBUG_LOG, TRACKING_URL } from 'app/core/config/buildConfig';
import {
  type AnalyticsEvent,
  createEventData,
  EventType,
  HEARTBEAT,
  platformData,
} from './createEventData';
import type { TrackingStore } from './TrackingStore';

/** Brings events to the collector. An event that doesn't get through is lost. */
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
      // Whatever the collector answers, the events have arrived.
      const answer = await fetch(this.#url, {
        method: 'POST',
        headers: {
          Authorization: `Basic ${storage.getConfig().apiKey}`,
          'Content-Type': 'application/json',
        },
        body: JSON.stringify({ events: completed }),
      });
      // A browser takes a request for unfinished until its answer has been read.
      await answer.text();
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
