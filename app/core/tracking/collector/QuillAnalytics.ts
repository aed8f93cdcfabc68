import { TRACKING_API_KEY } from 'app/core/config/buildConfig';
import { device } from 'app/platform/device';
import { keyValueStore } from 'app/platform/keyValueStore';
import { randomUUID } from 'app/platform/random/randomUUID';
import { timeSince } from 'kits/timeSince';
import { type AnalyticsEvent, AppTrackingApi, EventType, HEARTBEAT } from './AppTrackingApi';
import { TrackingStore } from './TrackingStore';

type EventData = Record<string, unknown>;

interface Beginning {
  sessionId?: string;
  /** Only used at the first launch. After that, the stored id stays. */
  userId?: string;
  /** Starts a new session even if a stored one could continue. */
  force?: boolean;
  /** Seconds after which a session ends by itself. */
  sessionTimeout?: number;
  resetLastEventRef?: boolean;
  buildVersion?: string;
  deviceId?: string;
  commonProperties?: EventData;
}

const HEARTBEAT_MS = 2_000;

/** A single heartbeat for the whole process, whichever client has started it. */
let heartbeat: ReturnType<typeof setInterval> | undefined;

/** The collector's client. It sends nothing before it is initialised with a key, and never throws. */
export class QuillAnalytics {
  readonly #storage: TrackingStore;
  readonly #api: AppTrackingApi;

  constructor(quillAnalyticsStorage: TrackingStore, trackingApi: AppTrackingApi) {
    this.#storage = quillAnalyticsStorage;
    this.#api = trackingApi;
  }

  initialize(key: string, options: Beginning): void {
    const stored = this.#storage.getConfig();
    const goesOn = !options.force && stored.sessionId !== '';
    this.#storage.setConfig({
      apiKey: key && toBase64(`${key}:`),
      userId: stored.userId ?? options.userId,
      sessionId: goesOn ? stored.sessionId : (options.sessionId ?? randomUUID()),
      sessionTimeout: options.sessionTimeout,
    });
    if (options.resetLastEventRef) this.#forgetLatestEvent();
    if (!goesOn) {
      this.sendIdentify({
        build_version: options.buildVersion,
        device_id: options.deviceId,
        user_properties: { ...options.commonProperties },
      });
      if (options.sessionTimeout) this.#storage.setData({ sessionCreatedAt: Date.now() });
    }
    this.sendHeartbeatEvent();
  }

  sendEvent(action: string, data: EventData = {}): void {
    this.#send({ type: EventType.TRACK, data: { ...data, action, event: action } });
  }

  sendPageView(screen: string, data: EventData = {}): void {
    this.#send({ type: EventType.SCREEN, data: { screen, ...data } });
  }

  sendIdentify(data: EventData): void {
    this.#send({ type: EventType.IDENTIFY, data: { event: EventType.IDENTIFY, ...data } });
  }

  newSession(reset = false): void {
    this.#storage.setConfig({ ...this.#storage.getConfig(), sessionId: randomUUID() });
    if (reset) this.#forgetLatestEvent();
  }

  /** Starts a new session if the time of this one is over. */
  resetSession(): void {
    const { sessionTimeout } = this.#storage.getConfig();
    const { sessionCreatedAt, ...data } = this.#storage.getData();
    if (!sessionTimeout) {
      if (sessionCreatedAt !== undefined) this.#storage.setData(data);
      return;
    }
    if (timeSince(sessionCreatedAt ?? 0) < sessionTimeout * 1_000) return;
    this.#storage.setData({ ...data, sessionCreatedAt: Date.now() });
    this.newSession();
  }

  sendHeartbeatEvent(): void {
    heartbeat ??= setInterval(() => this.sendEvent(HEARTBEAT), HEARTBEAT_MS);
  }

  stopHeartbeatEvent(): void {
    clearInterval(heartbeat);
    heartbeat = undefined;
  }

  /** Deletes all stored data, including the id of this installation. */
  invalidate(): void {
    this.#storage.clearAll();
    this.stopHeartbeatEvent();
  }

  #send(event: AnalyticsEvent): void {
    if (!this.#storage.getConfig().apiKey) return;
    this.resetSession();
    void this.#api.trackEvents([event], this.#storage);
  }

  #forgetLatestEvent(): void {
    const { latestEvent: _, ...data } = this.#storage.getData();
    this.#storage.setData(data);
  }
}

const toBase64 = (text: string) => btoa(String.fromCharCode(...new TextEncoder().encode(text)));

/** Starts a new session for this launch. The installation keeps the user id of its first launch. */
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
