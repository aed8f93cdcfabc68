// `installGlobals.ts` sets the values.
import type { LittleBrowser as PageOverlay } from '../links/LittleBrowser';
import type { ToastService } from '../toast/toastSlice';
import type { Logger } from './Logger';

declare global {
  var Log: typeof Logger;
  var Toast: ToastService;
  /** Shows a web page over the app. */
  var LittleBrowser: typeof PageOverlay;
  /** Smaller amounts are shown as "<0.0001". */
  var MinimumAmount: number;
  /** Amounts from this one on are abbreviated, such as "1B". */
  var MaximumAmount: number;
  /** Balances that are worth fewer US dollars count as tiny amounts. */
  var MinimumExchangeAmount: number;
  /** Resolves on the next animation frame or, with `extraMs`, that many milliseconds later. */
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
