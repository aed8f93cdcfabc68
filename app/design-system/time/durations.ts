/** In milliseconds. */
export const ONE_SECOND = 1000;
export const ONE_MINUTE = 60 * ONE_SECOND;
export const AN_HOUR = 60 * ONE_MINUTE;
