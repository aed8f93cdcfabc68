export interface LocalNotification {
  title?: string;
  body?: string;
  /** Returned unchanged when the notification is pressed. */
  data?: Record<string, unknown>;
  imageUrl?: string;
  /** The channel decides how Android shows the notification. */
  channelId: string;
}

export interface ShownNotification {
  id: string;
  data?: Record<string, unknown>;
}

export interface NotificationPress {
  notification?: ShownNotification;
}

/** A category of notifications in Android's settings. */
export interface NotificationChannel {
  id: string;
  name: string;
  /** Whether its notifications show a dot on the app's icon. */
  hasBadge: boolean;
}

/** The notifications that the app itself shows. */
export interface Notifications {
  /**
   * Shows the system's prompt if the system still allows it, which is at most twice on Android. Resolves with whether
   * the user has granted the permission.
   */
  requestPermission(options: ('alert' | 'sound')[]): Promise<boolean>;
  getChannel(id: string): Promise<NotificationChannel | undefined>;
  /** Notifications of a new channel pop up over other apps, with sound and vibration. */
  createChannel(channel: NotificationChannel): Promise<void>;
  deleteChannel(id: string): Promise<void>;
  display(notification: LocalNotification): Promise<void>;
  /** The notification whose press started the app. Only the first call returns it. */
  getInitialNotification(): Promise<ShownNotification | undefined>;
  /** Returns a function that removes the listener. */
  onPress(listener: (press: NotificationPress) => void): () => void;
}
