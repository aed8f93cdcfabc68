import type { Cookies } from './types';

export const cookies: Cookies = {
  // Not needed: by default, browsers send cookies only to the page's own origin.
  leaveOutOfRequests: () => undefined,
};
