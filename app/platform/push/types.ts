export interface PushMessage {
  messageId?: string;
  /** The visible part. Absent in a message that only carries data. */
  notification?: { title?: string; body?: string };
  data?: Record<string, unknown>;
}

/** Push messages from the wallet's servers. */
export interface Push {
  /** The token with which servers address push messages to this install. */
  getToken(): Promise<string>;
  subscribeToTopic(topic: string): Promise<void>;
  unsubscribeFromTopic(topic: string): Promise<void>;
  /**
   * The message whose press opened the app. Each message is returned once. On Android, the process may outlive the app's
   * window, so another press may open the app again later.
   */
  getInitialMessage(): Promise<PushMessage | undefined>;
  /**
   * Calls `listener` with messages that arrive while the app is in the foreground. Returns a function that removes it.
   */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /**
   * Calls `listener` with messages whose press brings the app back from the background. Returns a function that removes
   * it.
   */
  onOpened(listener: (message: PushMessage) => void): () => void;
}
