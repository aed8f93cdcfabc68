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
  /** Counts at the first launch only: afterwards the stored one stays. */
  userId?: string;
  /** Opens a new session also where a stored one could go on. */
  force?: boolean;
  /** Seconds after which a session ends by itself. */
  sessionTimeout?: number;
  resetLastEventRef?: boolean;
  buildVersion?: string;
  deviceId?: string;
  commonProperties?: EventData;
}

const HEARTBEAT_MS = 2_000;

/** One for the whole process, whichever client started it. */
let heartbeat: ReturnType<typeof setInterval> | undefined;

/** The collector's client. It has nothing to say before it is initialised with a key, and never fails. */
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

  /** Opens the next session when the time of this one is over. */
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

  /** Forgets the installation. */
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
