import { installGlobals } from './app/core/globals/installGlobals';
import { restoreNodeFetch } from './sandbox/restoreNodeFetch';

installGlobals();
restoreNodeFetch();

// Phones and browsers have it, Node.js doesn't.
globalThis.requestIdleCallback ??= run =>
  Number(setTimeout(() => run({ didTimeout: false, timeRemaining: () => 50 })));
