import type { Cookies } from './types';

export const cookies: Cookies = {
  // Android shares cookies between web views and `fetch`. A token or an NFT can name any URL, and the wallet fetches
  // it. By default, this request would send the cookies of the user's login at that site.
  leaveOutOfRequests() {
    const send = globalThis.fetch;
    globalThis.fetch = (target, request) => send(target, { credentials: 'omit', ...request });
  },
};
