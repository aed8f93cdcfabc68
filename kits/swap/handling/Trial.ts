import type { Call, CallResult, GroupResults } from './callAsAccount';

/** A swap as the chain works it out before anything is signed for it. */
export interface TriedSwap {
  readonly account: string;
  readonly tokens: readonly [sold: string, bought: string];
  readonly sellsCoin: boolean;
  /** Who may take the sold one. */
  readonly spender: string | undefined;
  /** The account's tokens, as far as they are known. */
  readonly held: readonly string[];
  readonly calls: SwapCalls;
  /** Only moves what is sold. */
  readonly transfer: Call;
}

/** In the order in which they are made. */
type SwapCalls = {
  readonly approvals: readonly Call[];
  readonly allowedBefore: readonly Call[];
  readonly pairBefore: readonly [Call, Call];
  readonly swap: readonly [Call];
  readonly pairAfter: readonly [Call, Call];
  readonly allowedAfter: readonly Call[];
};

export type Trial = GroupResults<SwapCalls, CallResult> & {
  /** Whether anything but the swapped tokens goes away, or somebody may take something from then on. */
  readonly takesOthers: boolean;
};
