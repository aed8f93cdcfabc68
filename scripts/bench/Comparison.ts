import type { Browser } from '@playwright/test';
import type { SandboxClient } from '../../sandbox/client.ts';

/** A claim about speed, as a ratio of two things measured in the same run. */
export interface Comparison {
  measured: string;
  reference: string;
  /** How many times the reference the measured may take. */
  limit: number;
  unit: 'ms' | 'times';
  /** More than usual for a figure that wavers near its limit. */
  rounds?: number;
  /**
   * Measures both once, right after one another. Times are measured in several rounds, in turns of their order, and
   * the median of the rounds' ratios counts. The sandbox is each time as at the start.
   */
  measure(
    browser: Browser,
    sandbox: SandboxClient,
    isReferenceFirst: boolean,
  ): Promise<{ measured: number; reference: number }>;
}

/** What both runners give, by their names, in the order that a round asks for. */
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
