const DEFAULT_DIGITS = 6;

/** An exact number, such as 1/3. */
export class Fraction {
  readonly numerator: bigint;
  readonly denominator: bigint;

  constructor(numerator: bigint | number, denominator: bigint | number = 1n) {
    const [above, below] = [BigInt(numerator), BigInt(denominator)];
    if (below === 0n) throw new RangeError('Division by 0');
    this.numerator = below < 0n ? -above : above;
    this.denominator = below < 0n ? -below : below;
  }

  /** The whole part. */
  get quotient(): bigint {
    return this.numerator / this.denominator;
  }

  add(other: Fraction): Fraction {
    return new Fraction(
      this.numerator * other.denominator + other.numerator * this.denominator,
      this.denominator * other.denominator,
    );
  }

  subtract(other: Fraction): Fraction {
    return this.add(new Fraction(-other.numerator, other.denominator));
  }

  multiply(other: Fraction | bigint | number): Fraction {
    const { numerator, denominator } = other instanceof Fraction ? other : new Fraction(other);
    return new Fraction(this.numerator * numerator, this.denominator * denominator);
  }

  lessThan(other: Fraction): boolean {
    return this.numerator * other.denominator < other.numerator * this.denominator;
  }

  greaterThan(other: Fraction): boolean {
    return other.lessThan(this);
  }

  equalTo(other: Fraction): boolean {
    return this.numerator * other.denominator === other.numerator * this.denominator;
  }

  /** In plain decimals, rounded to this many significant digits: "0.333333" for 1/3 with six digits. */
  toSignificant(digits = DEFAULT_DIGITS): string {
    const { numerator, denominator } = this;
    if (numerator === 0n) return '0';
    const size = numerator < 0n ? -numerator : numerator;
    const places = digits - 1 - getMagnitude(size, denominator);
    const unit = 10n ** BigInt(Math.abs(places));
    const [above, below] = places < 0 ? [size, denominator * unit] : [size * unit, denominator];
    // Adding half a unit of the last place makes the division round instead of truncate.
    const rounded = (2n * above + below) / (2n * below);
    const units = places < 0 ? rounded * unit : rounded;
    return writeDecimal(numerator < 0n ? -units : units, Math.max(places, 0));
  }
}

/** The exponent of the first significant digit: 2 for 123, and -2 for 0.01. */
function getMagnitude(numerator: bigint, denominator: bigint): number {
  const guess = numerator.toString().length - denominator.toString().length;
  const isReached =
    guess >= 0
      ? numerator >= denominator * 10n ** BigInt(guess)
      : numerator * 10n ** BigInt(-guess) >= denominator;
  return isReached ? guess : guess - 1;
}

/** Such as "1.5" for 150 units with two decimal places. */
export function writeDecimal(units: bigint, places: number): string {
  const digits = (units < 0n ? -units : units).toString().padStart(places + 1, '0');
  const whole = digits.slice(0, digits.length - places);
  const rest = digits.slice(digits.length - places).replace(/0+$/, '');
  return `${units < 0n ? '-' : ''}${whole}${rest && `.${rest}`}`;
}
