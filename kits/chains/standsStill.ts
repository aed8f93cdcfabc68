import { timeSince } from '../timeSince';
import type { ChainProvider } from './ChainProvider';

const LONGEST_PAUSE_MS = 30 * 60_000;

/** Whether a node answers, but has heard of no block for long: then it knows old prices and nonces only. */
export async function standsStill(node: ChainProvider): Promise<boolean> {
  const block = await node.getBlock('latest');
  return timeSince((block?.timestamp ?? 0) * 1000) > LONGEST_PAUSE_MS;
}
