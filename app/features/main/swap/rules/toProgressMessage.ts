/*
 * Maps each event of a running swap to the banner's text, without keeping any state. Interim
 * states give a message with neither `outcome` nor `isLast`, while `Success` and `Failed` end the
 * sequence. Symbols pass through `toSymbol` before they reach the text.
 */
import { groupTyped } from 'app/amounts/formatNumbers';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import appLabels from 'app/design-system/labels/appLabels';
import type { CurrencyAmount, DexHandleQuoteEvent } from 'kits/swap';

const label = appLabels.dexProgress;

/** What the banner shows about a swap. */
export interface ProgressMessage {
  title: string;
  description?: string;
  /** `undefined` while the swap may still succeed or fail. */
  outcome?: 'success' | 'failure';
  /** No further message follows. */
  isLast?: boolean;
}

export function toProgressMessage(event: DexHandleQuoteEvent): ProgressMessage {
  // There is no default case, so under strict null checks a new state without a case fails to
  // compile.
  switch (event.state) {
    case 'ApprovingToken':
      return {
        title: appLabels.formatString(label.approving, toSymbol(event.data.amount.currency.symbol)),
      };
    case 'SigningPermit':
      return { title: label.permit };
    case 'SigningTransaction':
      return { title: label.signing };
    case 'WaitingForReceipt':
      return { title: label.swapping, description: describeAmounts(event.data) };
    case 'Success':
      // The amounts may be missing here, and the message then has no description.
      return {
        title: label.swapped,
        description: event.data && describeAmounts(event.data),
        outcome: 'success',
        isLast: true,
      };
    case 'Failed':
      // The swap was sent and may still be mined, so it isn't shown as failed.
      if (event.error.code === 'NOT_CONFIRMED') {
        // `isLast` without an `outcome` means that the messages end while the result stays open.
        return { title: label.swapping, description: event.error.message, isLast: true };
      }
      return {
        title: label.failed,
        description: event.error.message,
        outcome: 'failure',
        isLast: true,
      };
  }
}

const describeAmounts = ({
  amountIn,
  amountOut,
}: Record<'amountIn' | 'amountOut', CurrencyAmount>) =>
  appLabels.formatString(label.amounts, describe(amountIn), describe(amountOut));

/**
 * `trimEnd` removes the space that an empty symbol would leave, so "1.5 " becomes "1.5".
 */
const describe = (amount: CurrencyAmount) =>
  `${groupTyped(amount.toSignificant())} ${toSymbol(amount.currency.symbol).toUpperCase()}`.trimEnd();
