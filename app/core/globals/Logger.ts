/** Takes any values and writes nothing in this build: a log must never hold a secret. */
const silent = (..._values: unknown[]): void => undefined;

export const Logger = { debug: silent, info: silent, warn: silent, error: silent };
