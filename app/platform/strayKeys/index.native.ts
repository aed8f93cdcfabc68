import type { UseStrayKeys } from './types';

/** Phones send keys only to the view that has the focus. */
export const useStrayKeys: UseStrayKeys = () => undefined;
