import { safeNumber } from 'app/amounts/safeNumber';
import { $address } from 'app/core/api/fields';
import type { Asset } from './describeAsset';
import { type JsonRpcScanResult, ScanStatus } from './scanAnswer';

/** What a request gives away, as its own bytes say it. Amounts are in the smallest unit. */
export interface RequestReading {
  /** Whether the wallet understands all of it. */
  isWhole: boolean;
  /** Whether it may be used on other networks than the one that it is asked for. */
  isForAnyNetwork?: boolean;
  /** Who gets what is sent. */
  recipient?: string;
  /** How much is sent of the chain's coin. */
  payment?: string;
  assetsDiffs: Outflow[];
  exposures: Exposure[];
}

interface Outflow {
  /** The token's contract. */
  address: string;
  /** Absent when nobody can tell it. */
  rawValue?: string;
  decimals?: number;
  /** Which pieces of a collection. */
  itemIds?: readonly string[];
  direction: 'out';
}

/** Somebody who may take something from then on. */
export interface Exposure {
  address: string;
  approval?: string;
  approvalForAll?: boolean;
  /** What was allowed before ends with it. An amount of 0 says so of tokens only: elsewhere it may be a piece's number. */
  revokes?: 'amount' | 'everything';
  asset: Pick<Outflow, 'address' | 'itemIds'>;
}

type Simulation = Extract<JsonRpcScanResult['simulation'], { status: 'success' }>;

interface Scan {
  isLoading: boolean;
  error?: unknown;
  data?: JsonRpcScanResult;
}

/** Whoever may take so much may take all that there is. */
export const EVERYTHING = 2n ** 128n;

type Allowance = Pick<Exposure, 'approval' | 'approvalForAll'>;

export const isForEverything = ({ approval, approvalForAll }: Allowance): boolean =>
  approvalForAll || isAtLeast(approval, String(EVERYTHING));

/**
 * What is shown of a request. A scan may know nothing of a token, be deceived by its contract, or lie: so the request
 * speaks for itself, and the scan adds to it.
 */
export function reviewRequest(reading: RequestReading, { isLoading, error, data }: Scan) {
  // Of a scan that fails nothing is shown, even if an earlier one of the same request is known.
  const answer = isLoading || error ? undefined : data?.simulation;
  const scan = answer?.status === ScanStatus.SUCCESS ? answer : undefined;
  const { payment, assetsDiffs, exposures } = isLoading ? NOTHING : reading;
  const coins = payment
    ? [{ address: NativeTokenAddress, rawValue: payment, direction: 'out' as const }]
    : [];
  const sent = [...coins, ...assetsDiffs].map(given => ({ given, ...findOutflow(scan, given) }));
  const allowed = exposures.map(given => ({ given, ...findExposure(scan, given) }));
  const itself = [...sent, ...allowed];
  const isConfirmed = itself.every(({ tells }) => tells === 'as much');
  // A call that the wallet can't read may give back some of what it is sent.
  const repeated = itself.filter(
    ({ tells }) => tells === 'as much' || (tells === 'less' && reading.isWhole),
  );
  const isNews = (told: unknown) => !repeated.some(it => it.told === told);
  const outflows = sent.map(({ given, told, tells }) => ({
    ...toLook(told),
    ...given,
    usdValue: tells === 'as much' ? told?.usdValue : undefined,
    isFirst: true,
  }));
  // What goes and what comes for it are one list, unless the scan tells another amount.
  const isOneList = scan && isConfirmed && exposures.length === 0;
  const isSimulated = Boolean(scan?.assetsDiffs.length || scan?.exposures.length);
  return {
    others: {
      assetsDiffs: [...(isOneList ? outflows : []), ...(scan?.assetsDiffs.filter(isNews) ?? [])],
      exposures: scan?.exposures.filter(isNews) ?? [],
    },
    assetsDiffs: isOneList ? [] : outflows,
    exposures: allowed.map(({ given, told }) => ({
      ...given,
      asset: { ...toLook(told?.asset), ...given.asset },
    })),
    tokens: listTokens(reading, scan),
    payment: isConfirmed ? undefined : payment,
    // Most dApps have methods of their own, and a warning of each would soon be read by nobody. A list of which the
    // wallet reads only the beginning is none of these: it stands above what the scan says.
    isUnread: !isLoading && !reading.isWhole && (!isSimulated || exposures.length > 0),
    isForAnyNetwork: reading.isForAnyNetwork,
    isVerifiable: reading.isWhole && itself.length === 0,
    recipient: reading.isWhole ? reading.recipient : scan?.recipient,
    txLabel: isConfirmed ? scan?.txLabel : undefined,
  };
}

/** A scan may name thousands. */
const MOST_TOKENS = 100;

/** All whose amounts are shown, in lower case. Those of the request itself come first, also while it is scanned. */
function listTokens(reading: RequestReading, scan: Simulation | undefined): string[] {
  const addresses = [reading, scan].flatMap(told => [
    ...(told?.assetsDiffs ?? []).map(({ address }) => address),
    ...(told?.exposures ?? []).map(({ asset }) => ('address' in asset ? asset.address : undefined)),
  ]);
  const tokens = addresses.flatMap(address => $address.safeParse(address).data ?? []);
  return [...new Set(tokens)].filter(it => it !== NativeTokenAddress).slice(0, MOST_TOKENS);
}

const NOTHING = { payment: undefined, assetsDiffs: [], exposures: [] };

/** What the scan says of the same token: how much of it the account has less in the end. */
function findOutflow(scan: Simulation | undefined, { address, rawValue }: Outflow) {
  const told = scan?.assetsDiffs.find(
    it => it.direction === 'out' && isSame(it.address ?? NativeTokenAddress, address),
  );
  return { told, tells: told && compare(safeNumber(told.rawValue).negated(), rawValue) };
}

/** What the scan says of the same token and taker. */
function findExposure(scan: Simulation | undefined, given: Exposure) {
  const told = scan?.exposures.find(
    ({ address, asset }) =>
      isSame(address, given.address) &&
      'address' in asset &&
      isSame(asset.address, given.asset.address),
  );
  return { told, tells: told && compare(toAllowance(told), toAllowance(given)) };
}

const toAllowance = (given: Allowance) =>
  isForEverything(given) ? EVERYTHING.toString() : (given.approval ?? 0);

/** Nothing where the scan tells more, or one of them isn't known. */
function compare(told: unknown, given: unknown): 'as much' | 'less' | undefined {
  if (safeNumber(told).eq(safeNumber(given))) return 'as much';
  return safeNumber(told).lt(safeNumber(given)) ? 'less' : undefined;
}

const toLook = ({ name, symbol, logoUrl }: Asset = {}): Asset => ({ name, symbol, logoUrl });

const isSame = (a: string | undefined, b: string | undefined): boolean =>
  a?.toLowerCase() === b?.toLowerCase();

/** What isn't known is not enough. */
const isAtLeast = (amount: unknown, limit: unknown): boolean =>
  safeNumber(amount).gte(safeNumber(limit));
