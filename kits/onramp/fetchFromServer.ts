import { withinTime } from '../withinTime';

const LIMIT_MS = 15_000;

/** Returns the JSON body of a response, whatever its HTTP status. */
export const fetchFromServer = (url: string, request: RequestInit = {}): Promise<unknown> =>
  withinTime(LIMIT_MS, async signal => (await fetch(url, { ...request, signal })).json());
