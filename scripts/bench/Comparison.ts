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
   * Measures both once. Times are measured in several rounds, of which the lower quartiles count. The sandbox
   * is each time as at the start.
   */
  measure(
    browser: Browser,
    sandbox: SandboxClient,
  ): Promise<{ measured: number; reference: number }>;
}
