export interface CopyOptions {
  /**
   * Otherwise Android shows what is copied, and keyboards remember it, and an iPhone hands it to its owner's
   * other devices.
   */
  isSecret?: boolean;
}

export interface Clipboard {
  /** The copied text, empty when there is none. Rejects when the person doesn't allow reading. */
  getText(): Promise<string>;
  setText(text: string, options?: CopyOptions): Promise<void>;
}
