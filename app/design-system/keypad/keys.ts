/** In reading order, three to a row. */
export const KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '.', '0', '←'] as const;
