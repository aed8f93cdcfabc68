import type { Cookies } from './types';

export const cookies: Cookies = {
  // Android shares its cookies between web views and `fetch`. Otherwise, a request to a URL that a token or an NFT
  // names would send the cookies of the user's login there.
  leaveOutOfRequests() {
    const send = globalThis.fetch;
    globalThis.fetch = (target, request) => send(target, { credentials: 'omit', ...request });
  },
};
