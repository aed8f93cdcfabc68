/** The height of the address bar, in points. */
export const BROWSER_SPOTLIGHT_HEIGHT = 63.5;
