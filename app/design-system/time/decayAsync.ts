import { sleepAsync } from './sleepAsync';

/** The promises' results, no earlier than after `decay` milliseconds. */
export const decayAsync = <Result>(promises: Promise<Result>[], { decay = 1000 } = {}) =>
  Promise.all([...promises, sleepAsync(decay)]);
