import { safeNumber } from 'app/amounts/safeNumber';
import appLabels from 'app/design-system/labels/appLabels';

const label = appLabels.dexSlippage;

export interface SlippageMessage {
  /** A percentage with an error can't be saved. */
  type: 'error' | 'warning';
  text: string;
}

/** The error or warning for a typed percentage, if there is one. */
export function toSlippageMessage(text: string): SlippageMessage | undefined {
  const percent = safeNumber(text);
  if (percent.isNaN() || percent.lt(0)) return { type: 'error', text: '' };
  if (percent.gt(30)) return { type: 'error', text: label.tooHigh };
  if (percent.gte(1)) {
    return {
      type: 'warning',
      text: appLabels.formatString(label.mayReceiveLess, percent.toFixed()),
    };
  }
  return percent.lt(0.1) ? { type: 'error', text: label.tooLow } : undefined;
}
