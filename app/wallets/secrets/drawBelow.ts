import { random } from 'app/platform/random';

const RANGE = 2 ** 32;

/** A whole number from 0 up to the limit, each as likely as the others and not to be foreseen. */
export function drawBelow(limit: number): number {
  const fair = RANGE - (RANGE % limit);
  while (true) {
    const drawn = new DataView(random.getBytes(4).buffer).getUint32(0);
    if (drawn < fair) return drawn % limit;
  }
}
