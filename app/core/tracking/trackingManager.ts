export const TrackingActionType = { Click: 'Click' } as const;
export const TrackingCategory = { Notification: 'Notification' } as const;

interface EventProperties {
  action_properties?: Record<string, unknown>;
}

/** The app's one entry to analytics. Nothing is collected yet. */
export const trackingManager = {
  sendEvent: (
    _actionType: string,
    _category: string,
    _name: string,
    _properties?: EventProperties,
  ): void => undefined,
};
