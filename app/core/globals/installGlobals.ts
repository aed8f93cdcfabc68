import { nextFrame } from 'app/design-system/time/waiting';
import { LittleBrowser } from '../links/LittleBrowser';
import { toastArise } from '../toast/toasts';
import { Logger } from './Logger';

/** Sets the global variables, which any code can use without an import. */
export function installGlobals(): void {
  globalThis.Log = Logger;
  globalThis.Toast = { arise: toastArise };
  globalThis.LittleBrowser = LittleBrowser;
  globalThis.MinimumAmount = 0.0001;
  globalThis.MaximumAmount = 1_000_000_000;
  globalThis.MinimumExchangeAmount = 1;
  globalThis.WaitForNextFrame = nextFrame;
  globalThis.FallbackString = '--';
  globalThis.NativeTokenAddress = '0x0000000000000000000000000000000000000000';
  globalThis.Noop = () => undefined;
  globalThis.Null = () => null;
  // Some libraries expect a browser's global object.
  globalThis.window ??= globalThis as typeof globalThis & Window;
  // Safari and Node.js have no `requestIdleCallback`.
  globalThis.requestIdleCallback ??= run =>
    Number(setTimeout(() => run({ didTimeout: false, timeRemaining: () => 50 })));
}
