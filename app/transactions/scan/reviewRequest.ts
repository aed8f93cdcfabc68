import { safeNumber } from 'app/amounts/safeNumber';
import { $address } from 'app/core/api/fields';
import type { Asset } from './describeAsset';
import { type JsonRpcScanResult, ScanStatus, ValidationResultType } from './scanAnswer';

/** What a request gives away, as its own bytes say it. Amounts are in the smallest unit. */
export interface RequestReading {
  /** Whether the wallet understands all of it. */
  isUnderstood: boolean;
  /** Whether no scan can tell the rest, as of a hash, or of a list that is too long to be read. */
  isOpaque?: boolean;
  /** Who gets what is sent. */
  recipient?: string;
  assetsDiffs: Outflow[];
  exposures: Exposure[];
}

interface Outflow {
  /** The token's contract, or the zero address for the chain's coin. */
  address: string;
  /** Absent when the request doesn't tell it. */
  rawValue?: string;
  decimals?: number;
  /** Which pieces of a collection. */
  itemIds?: readonly string[];
  direction: 'out';
}

/** Somebody who may take so much from then on. */
interface Exposure {
  address: string;
  approval: string;
  asset: Pick<Outflow, 'address' | 'decimals' | 'itemIds'>;
}

interface Scan {
  error?: unknown;
  data?: JsonRpcScanResult;
}

/** Whoever may take so much may take all that there is. */
export const UNLIMITED_ALLOWANCE = 2n ** 128n;

/** What is shown of a request: first what it says itself, and for the rest what the scan tells. */
export function reviewRequest(reading: RequestReading, { error, data }: Scan) {
  // Of a scan that fails nothing is shown, even if an earlier one of the same request is known.
  const answer = error ? undefined : data?.simulation;
  const scan = answer?.status === ScanStatus.SUCCESS ? answer : undefined;
  const diffs = scan?.assetsDiffs ?? [];
  const assetsDiffs = [
    ...reading.assetsDiffs.map(fromRequest => {
      const fromScan = diffs.find(it => isSameToken(it, fromRequest));
      const { rawValue = fromScan?.rawValue } = fromRequest;
      // What the scan says in dollars is the worth of its own amount.
      const isAsMuch = safeNumber(fromScan?.rawValue).abs().eq(safeNumber(rawValue).abs());
      return {
        ...toLook(fromScan),
        ...fromRequest,
        rawValue,
        usdValue: isAsMuch ? fromScan?.usdValue : undefined,
      };
    }),
    // A call may pay out more of a token than it costs.
    ...diffs.filter(
      fromScan =>
        !reading.assetsDiffs.some(
          fromRequest =>
            isSameToken(fromScan, fromRequest) && fromScan.direction === fromRequest.direction,
        ),
    ),
  ];
  const allowed = scan?.exposures ?? [];
  const exposures = [
    ...reading.exposures.map(fromRequest => {
      const fromScan = allowed.find(it => isSameExposure(it, fromRequest));
      return { ...fromRequest, asset: { ...toLook(fromScan?.asset), ...fromRequest.asset } };
    }),
    ...allowed.filter(
      fromScan => !reading.exposures.some(fromRequest => isSameExposure(fromScan, fromRequest)),
    ),
  ];
  const isBenign =
    scan !== undefined && data?.validation.resultType === ValidationResultType.BENIGN;
  return {
    assetsDiffs,
    exposures,
    tokens: listTokens([...assetsDiffs, ...exposures.map(({ asset }) => asset)]),
    isUnread: reading.isOpaque || (!reading.isUnderstood && !scan),
    isVerified: isBenign && !reading.isOpaque && assetsDiffs.length + exposures.length === 0,
    recipient: reading.recipient ?? scan?.recipient,
    txLabel: scan?.txLabel,
  };
}

/** A scan may name thousands. */
const MOST_TOKENS = 100;

/** All whose amounts are shown, in lower case. */
function listTokens(assets: readonly Asset[]): string[] {
  const tokens = assets.flatMap(({ address }) => $address.safeParse(address).data ?? []);
  return [...new Set(tokens)].filter(it => it !== NativeTokenAddress).slice(0, MOST_TOKENS);
}

const toLook = ({ name, symbol, logoUrl }: Asset = {}): Asset => ({ name, symbol, logoUrl });

const isSame = (a: string = NativeTokenAddress, b: string = NativeTokenAddress): boolean =>
  a.toLowerCase() === b.toLowerCase();

const isSameToken = (a: Asset, b: Asset): boolean => isSame(a.address, b.address);

const isSameExposure = (
  a: { address: string; asset: Asset },
  b: { address: string; asset: Asset },
) => isSame(a.address, b.address) && isSameToken(a.asset, b.asset);
