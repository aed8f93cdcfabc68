import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';

/** Tells analytics what was pressed among the settings. */
export const trackSetting = (name: string, properties?: Record<string, boolean>): void =>
  trackingManager.sendEvent(
    TrackingActionType.Click,
    TrackingCategory.Settings,
    name,
    properties && { action_properties: properties },
  );
