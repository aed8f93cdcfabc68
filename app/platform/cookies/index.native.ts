import type { Cookies } from './types';

export const cookies: Cookies = {
  // Android keeps one jar for web views and requests: a server that a token or a piece of art names would
  // be asked as the person who is signed in there.
  leaveOutOfRequests() {
    const send = globalThis.fetch;
    globalThis.fetch = (target, request) => send(target, { credentials: 'omit', ...request });
  },
};
