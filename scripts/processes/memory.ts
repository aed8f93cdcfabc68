import { totalmem } from 'node:os';

/** What there is for all processes, in bytes: a container may have less than its machine. */
export const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY);
