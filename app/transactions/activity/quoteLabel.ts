import { quote } from 'app/core/strangers/strangerTexts';
import appLabels from 'app/design-system/labels/appLabels';

const { kinds, approval, interaction } = appLabels.activity;

/** The wallet's, and what its server calls the usual transactions. */
const OWN_WORDS = new Set<unknown>([
  ...Object.values(kinds),
  approval,
  interaction,
  'Approve',
  'Contract call',
  'Deposit',
  'Receive',
  'Send',
  'Send to self',
  'Transfer',
]);

/** What a transaction is called. Any but the usual words may be a method's name, which its contract's maker chose. */
export const quoteLabel = (label: string | undefined): string =>
  OWN_WORDS.has(label) ? String(label) : quote(label);
