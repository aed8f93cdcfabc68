export interface PushMessage {
  messageId?: string;
  /** What is shown of it. Absent in a message that only carries data. */
  notification?: { title?: string; body?: string };
  data?: Record<string, unknown>;
}

/** The service that brings messages from the wallet's servers. */
export interface Push {
  /** Names this install to whoever sends it messages. */
  getToken(): Promise<string>;
  subscribeToTopic(topic: string): Promise<void>;
  unsubscribeFromTopic(topic: string): Promise<void>;
  /** The message whose press started the app. It is handed out once; afterwards there is none. */
  getInitialMessage(): Promise<PushMessage | undefined>;
  /** Tells of messages that arrive while the app is in the foreground. Returns what ends it. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** Tells of messages whose press brings the app back from the background. Returns what ends it. */
  onOpened(listener: (message: PushMessage) => void): () => void;
}
