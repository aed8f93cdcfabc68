export interface LocalNotification {
  title?: string;
  body?: string;
  /** Comes back unchanged with a press. */
  data?: Record<string, unknown>;
  imageUrl?: string;
  /** Android shows it as the channel says. */
  channelId: string;
}

export interface ShownNotification {
  id: string;
  data?: Record<string, unknown>;
}

export interface NotificationPress {
  notification?: ShownNotification;
}

/** A kind of notifications in Android's settings. */
export interface NotificationChannel {
  id: string;
  name: string;
  /** Its notifications leave a dot on the app's icon. */
  hasBadge: boolean;
}

/** The notifications that the app itself shows. */
export interface Notifications {
  /** Asks while the system allows it, which is twice on Android; afterwards it answers what the person chose. */
  requestPermission(options: ('alert' | 'sound')[]): Promise<boolean>;
  getChannel(id: string): Promise<NotificationChannel | undefined>;
  /** Notifications of a new channel pop up over other apps, with sound and vibration. */
  createChannel(channel: NotificationChannel): Promise<void>;
  deleteChannel(id: string): Promise<void>;
  display(notification: LocalNotification): Promise<void>;
  /** The notification whose press started the app. It is handed out once; afterwards there is none. */
  getInitialNotification(): Promise<ShownNotification | undefined>;
  /** Returns what ends it. */
  onPress(listener: (press: NotificationPress) => void): () => void;
}
