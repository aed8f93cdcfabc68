import type { Browser } from '@playwright/test';
import type { SandboxClient } from '../../sandbox/client.ts';

/** A claim about speed, as a ratio of two things measured in the same run. */
export interface Comparison {
  measured: string;
  reference: string;
  /** The highest allowed ratio of `measured` to `reference`. */
  limit: number;
  unit: 'ms' | 'times';
  /** How many rounds to measure. Set it for a noisy value that is near its limit. */
  rounds?: number;
  /**
   * Measures both once, one right after the other. Times are measured in several rounds, which alternate the order, and
   * the median of the rounds' ratios counts. The sandbox is reset before each round.
   */
  measure(
    browser: Browser,
    sandbox: SandboxClient,
    isReferenceFirst: boolean,
  ): Promise<{ measured: number; reference: number }>;
}

/** Runs both in the order that the round asks for. Returns their results by name. */
export async function runBoth<Result>(
  isReferenceFirst: boolean,
  runners: Record<'measured' | 'reference', () => Promise<Result>>,
): Promise<{ measured: Result; reference: Result }> {
  if (!isReferenceFirst) {
    const measured = await runners.measured();
    return { measured, reference: await runners.reference() };
  }
  const reference = await runners.reference();
  return { measured: await runners.measured(), reference };
}
