import { safeNumber } from 'app/amounts/safeNumber';
import { $address } from 'app/core/api/fields';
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

/** What is shown of a request: what its scan says, and what the request itself says beyond that. */
export function reviewRequest(reading: RequestReading, { isLoading, error, data }: Scan) {
  // Of a scan that fails nothing is shown, even if an earlier one of the same request is known.
  const simulation =
    !error && data?.simulation.status === ScanStatus.SUCCESS ? data.simulation : undefined;
  const untold = isLoading ? NOTHING : leaveOutTold(reading, simulation);
  const { payment, assetsDiffs, exposures } = untold;
  const coins = payment
    ? [{ address: NativeTokenAddress, rawValue: payment, direction: 'out' as const }]
    : [];
  const sent = [...coins, ...assetsDiffs];
  const isAllTold = sent.length + exposures.length === 0;
  const isSimulated = Boolean(simulation?.assetsDiffs.length || simulation?.exposures.length);
  return {
    data:
      data && simulation ? { ...data, simulation: addDetails(simulation, reading, untold) } : data,
    tokens: listTokens(reading, simulation),
    payment,
    assetsDiffs: sent,
    exposures,
    // Most dApps have methods of their own, and a warning of each would soon be read by nobody. A list of which the
    // wallet reads only the beginning is none of these: it stands above what the scan says.
    isUnread: !isLoading && !reading.isWhole && (!isSimulated || reading.exposures.length > 0),
    isForAnyNetwork: reading.isForAnyNetwork,
    isVerifiable: reading.isWhole && isAllTold,
    recipient: reading.isWhole ? reading.recipient : simulation?.recipient,
    txLabel: isAllTold ? simulation?.txLabel : undefined,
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

const SEEN_AT_ONCE = 4;

/**
 * A scan may know nothing of a token, be deceived by its contract, or lie. So only what it says of the same
 * token, for the same party and of no smaller amount needn't be said again.
 */
function leaveOutTold(
  { recipient, payment, assetsDiffs, exposures }: RequestReading,
  scan: Simulation | undefined,
): Pick<RequestReading, 'payment' | 'assetsDiffs' | 'exposures'> {
  const outflows = scan?.assetsDiffs.filter(({ direction }) => direction === 'out') ?? [];
  // In a long list nobody would find it. What comes in stands below.
  if (!scan || outflows.length + scan.exposures.length > SEEN_AT_ONCE) {
    return { payment, assetsDiffs, exposures };
  }
  const isSentTold = (sent: Partial<Outflow>) => outflows.some(told => tellsOutflow(told, sent));
  const tellsRecipient = scan.traces.some(({ to_address }) => isSame(to_address, recipient));
  return {
    payment: payment && isSentTold({ rawValue: payment }) ? undefined : payment,
    assetsDiffs: assetsDiffs.filter(sent => !(tellsRecipient && isSentTold(sent))),
    exposures: exposures.filter(given => !scan.exposures.some(told => tellsExposure(told, given))),
  };
}

/** A scan doesn't say which pieces go, nor what ends. Where it speaks for the request, it takes that from there. */
function addDetails(
  scan: Simulation,
  reading: RequestReading,
  untold: Pick<RequestReading, 'payment' | 'assetsDiffs' | 'exposures'>,
) {
  const sent = new Map(
    reading.assetsDiffs
      .filter(it => !untold.assetsDiffs.includes(it))
      .map(it => [scan.assetsDiffs.find(told => tellsOutflow(told, it)), it.itemIds]),
  );
  const given = new Map(
    reading.exposures
      .filter(it => !untold.exposures.includes(it))
      .map(it => [scan.exposures.find(told => tellsExposure(told, it)), it]),
  );
  return {
    ...scan,
    assetsDiffs: scan.assetsDiffs
      // A payment to oneself stands there already, and changes nothing. A call may give back what it was sent.
      .filter(it => !(reading.isWhole && untold.payment) || it.address || it.rawValue !== '0')
      .map(told => ({ ...told, itemIds: sent.get(told) })),
    exposures: scan.exposures.map(told => ({
      ...told,
      revokes: given.get(told)?.revokes,
      asset: { ...told.asset, itemIds: given.get(told)?.asset.itemIds },
    })),
  };
}

const tellsOutflow = (
  told: Simulation['assetsDiffs'][number],
  { address, rawValue, itemIds }: Partial<Outflow>,
): boolean =>
  isSame(told.address, address) &&
  tellsAmount(safeNumber(told.rawValue).negated(), rawValue, itemIds);

function tellsExposure(told: Simulation['exposures'][number], given: Exposure): boolean {
  const { address, itemIds } = given.asset;
  // Of a collection that no list knows, the request's number is a piece's.
  const isItemId = told.asset.type === 'erc721' && !itemIds && given.approval !== undefined;
  return (
    !isItemId &&
    'address' in told.asset &&
    isSame(told.asset.address, address) &&
    isSame(told.address, given.address) &&
    ((!itemIds && isForEverything(told)) ||
      (!isForEverything(given) && tellsAmount(told.approval ?? 0, given.approval ?? 0, itemIds)))
  );
}

/** Of pieces that the request names the scan has to tell as many: else its others would bear their names. */
const tellsAmount = (told: unknown, amount: unknown, itemIds: Outflow['itemIds']): boolean =>
  isAtLeast(told, amount) && (!itemIds || isAtLeast(amount, told));

const isSame = (a: string | undefined, b: string | undefined): boolean =>
  a?.toLowerCase() === b?.toLowerCase();

/** What isn't known is not enough. */
const isAtLeast = (amount: unknown, limit: unknown): boolean =>
  safeNumber(amount).gte(safeNumber(limit));
