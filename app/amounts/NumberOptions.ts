export type NumberOptions = {
  /** The code of the currency to write the number in. */
  currency?: string;
  /** A number nearer to zero than this is written as "<0.0001". */
  minimum?: number;
  /** From here on numbers are shortened, such as "1.5B". */
  abbreviate?: number;
  /** Writes the number in full: no least amount, no abbreviation and every digit that counts. */
  nonExponential?: boolean;
  /** Without it as many digits are written as there are. */
  maximumFractionDigits?: number;
  minimumFractionDigits?: number;
  /** True unless given: zeros at the end go, down to the fewest fraction digits. */
  removeTrailingZeros?: boolean;
  /** Gives a number below 1 more fraction digits where the most allowed say too little of it. */
  interpolateFractionDigits?: boolean;
  /** How many digits such a number shows after its leading zeros. */
  interpolateFractionDigitsBuffer?: number;
};
