export interface Clipboard {
  /** The copied text, empty when there is none. Rejects when the person doesn't allow reading. */
  getText(): Promise<string>;
  setText(text: string): Promise<void>;
}
