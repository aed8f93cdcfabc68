import { device } from 'app/platform/device';
import { randomUUID } from './randomUUID';
import type { TrackingStore } from './TrackingStore';

export const EventType = { IDENTIFY: 'identify', TRACK: 'track', SCREEN: 'screen' } as const;
export type EventType = (typeof EventType)[keyof typeof EventType];

export const HEARTBEAT = 'heartbeat';

export interface AnalyticsEvent {
  type: EventType;
  data: { event?: string; [field: string]: unknown };
}

/** The device, as each event tells of it. */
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

/** Completes an event for the collector. What the event says itself counts more than what is added. */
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
