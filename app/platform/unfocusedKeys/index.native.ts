import type { UseUnfocusedKeys } from './types';

/** Phones send keys only to the view that has the focus. */
export const useUnfocusedKeys: UseUnfocusedKeys = () => undefined;
