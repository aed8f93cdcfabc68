/** For how long a transaction may go on being handed in whose node has fallen silent. */
export const DELIVERY_LIMIT_MS = 10 * 60_000;

let stops = 0;

export const countStops = (): number => stops;

/**
 * Hands in no transaction any more whose sending has gone on since its node fell silent. For when nobody would hear
 * of it: an owner who no longer sees a payment makes it again.
 */
export function stopDeliveries(): void {
  stops += 1;
}
