export interface CopyOptions {
  /** Android shows what is copied, and keyboards remember it, unless it is told that this is a secret. */
  isSecret?: boolean;
}

export interface Clipboard {
  /** The copied text, empty when there is none. Rejects when the person doesn't allow reading. */
  getText(): Promise<string>;
  setText(text: string, options?: CopyOptions): Promise<void>;
}
