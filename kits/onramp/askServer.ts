import { withinTime } from '../withinTime';

const LIMIT_MS = 15_000;

/** Gives a server's answer, whatever its status. Gives up after a while. */
export const askServer = (url: string, request: RequestInit = {}): Promise<unknown> =>
  withinTime(LIMIT_MS, async signal => (await fetch(url, { ...request, signal })).json());
