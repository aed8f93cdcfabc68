interface SharedText {
  /** The file's name without its extension. */
  name: string;
  text: string;
  /** Shown while the user chooses where to save the file. */
  title: string;
  message: string;
}

export interface Share {
  /**
   * Shares a text with another app. A web URL is shared as a link. Resolves with whether the user chose an app, and
   * rejects if sharing failed.
   */
  sendText(text: string, title?: string): Promise<boolean>;
  /** Lets the user save a text as a file. Resolves with whether they did, and rejects if saving failed. */
  saveText(file: SharedText): Promise<boolean>;
  /**
   * Deletes copies of saved texts that an earlier run of the app left behind. Usually a timer deletes them, but phones
   * stop the timers of an app in the background.
   */
  clearUp(): void;
}
