import { quote } from 'app/core/untrustedTexts/untrustedTexts';
import appLabels from 'app/design-system/labels/appLabels';

const { kinds, approval, interaction } = appLabels.activity;

/** The wallet's own labels, and those that its server uses for common transactions. */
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

/**
 * The label of a transaction, such as "Send". An unusual label is put in quotation marks: it may be the name of a
 * method, which the contract's author chose.
 */
export const quoteLabel = (label: string | undefined): string =>
  OWN_WORDS.has(label) ? String(label) : quote(label);
