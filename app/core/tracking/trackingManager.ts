import { store } from 'app/core/store/access';
import { whenIdle } from 'app/design-system/time/waiting';
import { device } from 'app/platform/device';
import { screenViews } from 'app/platform/screenViews';
import { toChecksumAddress } from 'kits/chains';
import type { QuillAnalytics } from './collector/QuillAnalytics';
import { formatEvent, TrackingActionType, type TrackingCategory } from './vocabulary';

export { TrackingActionType, TrackingCategory } from './vocabulary';

type Detail = string | number | boolean | null | undefined | Detail[] | { [name: string]: Detail };

/** The compiler refuses properties with these names: no event may contain a secret. */
type SecretName =
  | 'access_token'
  | 'mnemonic'
  | 'password'
  | 'phrase'
  | 'pin'
  | 'private_key'
  | 'recovery_password'
  | 'secret'
  | 'seed'
  | 'seed_phrase';

export interface EventProperties {
  /** Names in snake case. */
  action_properties?: { [name: string]: Detail } & { [Name in SecretName]?: never };
}

type CommonProperties = ReturnType<TrackingManager['getCommonProperties']>;

/** All of the app's analytics go through this. Its methods never throw, and callers never wait for them. */
class TrackingManager {
  /** If `false`, no events and no screen views are sent. */
  enableTrack = true;
  #collector: Promise<QuillAnalytics> | undefined;
  #isSessionOpen = false;

  sendEvent(
    actionType: TrackingActionType,
    category: TrackingCategory,
    name: string,
    properties: EventProperties = {},
  ): void {
    if (!this.enableTrack) return;
    void this.#use((collector, common) =>
      collector.sendEvent(formatEvent(actionType, category, name), {
        ...properties,
        action_properties: { ...properties.action_properties, ...common },
      }),
    );
  }

  /** Pass only the name of a route, never its parameters: they may contain secrets. */
  sendView(name: string): void {
    if (!this.enableTrack || !name) return;
    void this.#use((collector, common) => {
      collector.sendPageView(name, { event: name, screen_properties: common });
      screenViews.record(name);
    });
  }

  /** A session runs from the launch or an unlock until the next lock. */
  startSession(): void {
    void this.#use(collector => {
      if (this.#isSessionOpen) return;
      collector.newSession();
      collector.sendHeartbeatEvent();
      this.#isSessionOpen = true;
    });
  }

  stopSession(): void {
    if (!this.#collector) return;
    void this.#use(collector => {
      collector.stopHeartbeatEvent();
      this.#isSessionOpen = false;
    });
  }

  getCommonProperties() {
    return {
      screen_type: 'Mobile',
      kestrel_address: this.getCurrentAddress(),
      os: device.osName.toLowerCase(),
    };
  }

  getCurrentAddress(): string {
    const { currentAccount } = store.getState().auth;
    return currentAccount ? toChecksumAddress(currentAccount.address) : '';
  }

  async #use(work: (collector: QuillAnalytics, common: CommonProperties) => void): Promise<void> {
    try {
      // Read before anything is waited for: the next action may change the account.
      const common = this.getCommonProperties();
      // Waits until the screen has rendered.
      await whenIdle();
      this.#collector ??= this.#open(common);
      work(await this.#collector, common);
    } catch (error) {
      Log.error('trackingManager', error);
    }
  }

  /** Opens the session of this launch. */
  async #open(common: CommonProperties): Promise<QuillAnalytics> {
    const { openCollector } = await import('./collector/QuillAnalytics');
    const collector = await openCollector(common);
    this.#isSessionOpen = true;
    return collector;
  }
}

export const trackingManager = new TrackingManager();

export const trackClick = (
  category: TrackingCategory,
  name: string,
  details?: EventProperties['action_properties'],
): void =>
  trackingManager.sendEvent(
    TrackingActionType.Click,
    category,
    name,
    details && { action_properties: details },
  );

/** Turns on the platform's own screen statistics if the user agrees. The wallet's own events don't depend on it. */
export async function requestAnalyticsPermissions(): Promise<void> {
  try {
    screenViews.setEnabled(await screenViews.requestPermission());
  } catch (error) {
    Log.error('requestAnalyticsPermissions', error);
  }
}
