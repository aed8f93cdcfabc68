interface SharedText {
  /** The file's name without its ending. */
  name: string;
  text: string;
  /** What the person reads while they choose a place. */
  title: string;
  message: string;
}

export interface Share {
  /**
   * Hands a text to another app, an address of the web as a link. Answers whether the person chose one, and
   * rejects when it failed.
   */
  sendText(text: string, title?: string): Promise<boolean>;
  /** Lets the person keep a text as a file. Answers whether they did, and rejects when it failed. */
  saveText(file: SharedText): Promise<boolean>;
  /** Removes copies of saved texts that an earlier run didn't get to: phones stop the clock of an app that is left. */
  clearUp(): void;
}
