/*
 * Sends a click event in the wallet category, with any details wrapped in `action_properties`.
 */
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';

type Details = Record<string, string | boolean | undefined>;

export const trackClick = (name: string, details?: Details): void =>
  trackingManager.sendEvent(
    TrackingActionType.Click,
    TrackingCategory.Wallet,
    name,
    details && { action_properties: details },
  );
