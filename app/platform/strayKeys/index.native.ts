import type { UseStrayKeys } from './types';

/** Phones give the keys of a keyboard to what has the focus only. */
export const useStrayKeys: UseStrayKeys = () => undefined;
