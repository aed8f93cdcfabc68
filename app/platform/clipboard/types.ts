export interface CopyOptions {
  /**
   * Set this for secrets. Otherwise Android shows the copied text, keyboards remember it, and iOS shares it with the
   * user's other devices.
   */
  isSecret?: boolean;
}

export interface Clipboard {
  /** The copied text, or an empty string. Rejects if the user doesn't allow access to the clipboard. */
  getText(): Promise<string>;
  setText(text: string, options?: CopyOptions): Promise<void>;
}
