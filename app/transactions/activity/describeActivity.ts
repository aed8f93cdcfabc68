import { safeNumber } from 'app/amounts/safeNumber';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { toSymbol } from 'app/core/untrustedTexts/untrustedTexts';
import appLabels from 'app/design-system/labels/appLabels';
import { isAddress } from 'kits/chains';
import type { ActivityRecord, TxToken } from './ActivityRecord';
import { quoteLabel } from './quoteLabel';

const label = appLabels.activity;

const split = (tokens: TxToken[]) => ({
  amountsIn: tokens.filter(({ direction }) => direction === 'in'),
  amountsOut: tokens.filter(({ direction }) => direction === 'out'),
});

/**
 * What the account has received and sent. A payment to oneself changes no balance, so its transfers are used instead.
 */
export const getAmounts = ({ txKind, tokenTransfers, balanceDiffs }: ActivityRecord) =>
  split(txKind === 'self' ? tokenTransfers : balanceDiffs);

/** Whether the amounts have moved, or still may. Those of a failed transaction never will. */
export const hasMovedAssets = ({ receiptStatus }: ActivityRecord): boolean =>
  receiptStatus !== 'failed' && receiptStatus !== 'dropped';

/** The logos of an activity: none, one, or two for a swap. An asset without a logo has an empty text. */
export const getLogos = (activity: ActivityRecord): string[] =>
  getPictured(activity).map(({ logo = '' }) => (URL.canParse(logo) ? logo : ''));

function getPictured(activity: ActivityRecord): { logo?: string }[] {
  const { amountsIn, amountsOut } = getAmounts(activity);
  switch (activity.txKind) {
    case 'send':
    case 'self':
      return amountsOut.slice(0, 1);
    case 'receive':
      return amountsIn.slice(0, 1);
    case 'swap':
      return [...amountsOut.slice(0, 1), ...amountsIn.slice(0, 1)];
    case 'approve':
      return activity.contractApprovals.slice(0, 1);
    default:
      return [];
  }
}

/**
 * Whether somebody else sent the transaction. The recipients of such a "send" aren't shown: in address poisoning, a
 * contract reports transfers to an address that looks like a friend's, so that the user copies it.
 */
const isOfOthers = ({ fromAddress, ownerAddress }: ActivityRecord) =>
  isKnown(fromAddress) &&
  isKnown(ownerAddress) &&
  fromAddress.toLowerCase() !== ownerAddress.toLowerCase();

const getPartyKind = (activity: ActivityRecord) =>
  activity.txKind === 'send' && isOfOthers(activity) ? 'taken' : activity.txKind;

/**
 * The server lists no token transfer for native coins. Their recipient is then that of the transaction. This device's
 * own records have a transfer for them, since the coin's page needs it.
 */
function getRecipients({ txKind, isNativeTx, toAddress, tokenTransfers }: ActivityRecord) {
  const isOfCoins = tokenTransfers.length === 0 && (isNativeTx || txKind === 'self');
  return isOfCoins ? [toAddress] : tokenTransfers.map(({ to }) => to);
}

/** Such as "To 0x709979•••17dc79C8" or "USDC → KEL". */
export function describeParties(activity: ActivityRecord): string {
  switch (getPartyKind(activity)) {
    case 'send':
    case 'self':
      return withAddresses(label.to, getRecipients(activity));
    case 'receive':
    case 'taken':
      return withAddresses(label.from, [activity.fromAddress]);
    case 'swap': {
      const { amountsIn, amountsOut } = getAmounts(activity);
      return nameSwap(amountsOut[0], amountsIn[0]);
    }
    case 'approve':
      return withAddresses(
        label.for,
        activity.contractApprovals.map(({ spender }) => spender),
      );
    default:
      return withAddresses(label.to, [activity.toAddress]);
  }
}

/** Anybody can send tokens with any symbol to the account. So a long symbol is cut. */
const nameToken = (token: TxToken | undefined): string => toSymbol(token?.symbol) || FallbackString;

const nameSwap = (sold: TxToken | undefined, bought: TxToken | undefined) =>
  `${nameToken(sold)} → ${nameToken(bought)}`;

const isKnown = (address: string | undefined): address is string => isAddress(address ?? '');

const listKnown = (addresses: (string | undefined)[]) => [...new Set(addresses.filter(isKnown))];

const EIGHT = { numberStart: 8, numberEnd: 8 };

function withAddresses(prefix: string, addresses: (string | undefined)[]): string {
  const short = listKnown(addresses).map(address => formatAddress(address, EIGHT));
  return `${prefix} ${short.join(', ') || FallbackString}`;
}

export function nameKind(activity: ActivityRecord): string {
  if (activity.receiptStatus === 'dropped') return label.kinds.notSent;
  switch (getPartyKind(activity)) {
    case 'send':
    case 'self':
      return label.kinds.sent;
    case 'receive':
      return label.kinds.received;
    case 'swap':
      return label.kinds.swap;
    default:
      return label.kinds.generic;
  }
}

/** The title of an activity, such as "-1.5 KEL" or "Contract Approval". */
export function nameActivity(activity: ActivityRecord): string {
  const { amountsIn, amountsOut } = getAmounts(activity);
  const [received] = amountsIn;
  const [sent] = amountsOut;
  if (activity.txKind === 'send' && sent) return `-${writeAmount(sent)}`;
  if (activity.txKind === 'receive' && received) return `+${writeAmount(received)}`;
  if (activity.txKind === 'swap' && sent && received) return nameSwap(sent, received);
  if (activity.txKind === 'approve') return label.approval;
  return quoteLabel(activity.decodedLabel) || label.interaction;
}

function writeAmount(token: TxToken): string {
  const value = safeNumber(token.value || undefined);
  return `${value.isFinite() ? value.toFormat() : FallbackString} ${nameToken(token)}`;
}

export interface ActivityParty {
  label: string;
  /** `FallbackString` if unknown. */
  address: string;
  tokenName?: string;
  tokenLogo?: string;
}

/** The addresses that took part in an activity, in the order in which they are shown. */
export function listParties(activity: ActivityRecord): ActivityParty[] {
  const { fromAddress, toAddress, contractApprovals } = activity;
  const toParty = (name: string, address: string | undefined): ActivityParty => ({
    label: name,
    address: address || FallbackString,
  });
  const from = toParty(label.from, fromAddress);
  switch (getPartyKind(activity)) {
    case 'send':
    case 'self':
    case 'receive':
      return [from, toParty(label.to, getRecipients(activity)[0])];
    case 'approve': {
      const tokens = listKnown(contractApprovals.map(({ tokenAddress }) => tokenAddress));
      const spenders = listKnown(contractApprovals.map(({ spender }) => spender));
      return [
        ...tokens.map(address => {
          const token = contractApprovals.find(({ tokenAddress }) => tokenAddress === address);
          return {
            ...toParty(label.approvedToken, address),
            tokenName: token?.name,
            tokenLogo: token?.logo,
          };
        }),
        from,
        ...spenders.map(spender => toParty(label.for, spender)),
      ];
    }
    default:
      return [from, toParty(label.interactedWith, toAddress)];
  }
}
