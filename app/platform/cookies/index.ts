import type { Cookies } from './types';

export const cookies: Cookies = {
  // Browsers send them to the page's own origin only, where nobody is asked.
  leaveOutOfRequests: () => undefined,
};
