/** The address bar's. */
export const BROWSER_SPOTLIGHT_HEIGHT = 63.5;
