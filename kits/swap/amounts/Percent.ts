import { Fraction } from './Fraction';

/** A share, such as 50/10,000. `toSignificant` formats it as per cent: "0.5". */
export class Percent extends Fraction {
  override add(other: Fraction): Percent {
    return toPercent(super.add(other));
  }

  override subtract(other: Fraction): Percent {
    return toPercent(super.subtract(other));
  }

  override toSignificant(digits?: number): string {
    return this.multiply(100).toSignificant(digits);
  }
}

const toPercent = ({ numerator, denominator }: Fraction) => new Percent(numerator, denominator);

/** How much worse than its quote a swap may be, unless the user chooses another limit. */
export const DEFAULT_SLIPPAGE = new Percent(50, 10_000);
