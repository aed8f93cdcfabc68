import { totalmem } from 'node:os';

/** The memory for all processes, in bytes. A container may have less than its machine. */
export const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY);
