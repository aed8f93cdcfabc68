// `installGlobals.ts` sets the values.
import type { LittleBrowser as PageOverlay } from '../links/LittleBrowser';
import type { ToastService } from '../toast/toastSlice';
import type { Logger } from './Logger';

declare global {
  var Log: typeof Logger;
  var Toast: ToastService;
  /** Shows a web page over the app. */
  var LittleBrowser: typeof PageOverlay;
  /** The least amount that is shown in full. */
  var MinimumAmount: number;
  /** From here on amounts are abbreviated. */
  var MaximumAmount: number;
  /** US dollars below which a balance is a tiny amount. */
  var MinimumExchangeAmount: number;
  /** Resolves on the next animation frame, and after the given milliseconds more. */
  var WaitForNextFrame: (extraMs?: number) => Promise<void>;
  /** Shown wherever a value is missing or can't be formatted. */
  var FallbackString: string;
  /** The token address that stands for a chain's native coin. */
  var NativeTokenAddress: string;
  /** The safe-area insets in points. */
  var SafeInset: { top: number; bottom: number; left: number; right: number };
  var Noop: () => void;
  var Null: () => null;
}
