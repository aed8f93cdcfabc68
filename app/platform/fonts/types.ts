export interface Fonts {
  /** Resolves when texts can be drawn in the app's faces. Never rejects: texts do without. */
  whenReady(): Promise<void>;
}
