import { safeNumber } from 'app/amounts/safeNumber';
import { $address } from 'app/core/api/fields';
import type { Asset } from './describeAsset';
import { type JsonRpcScanResult, ScanStatus, ValidationResultType } from './scanAnswer';

/** What a request sends or allows, read from its own data. Amounts are in the smallest unit. */
export interface RequestReading {
  /** Whether the wallet understands the whole request. */
  isUnderstood: boolean;
  /** Whether a scan can't explain the rest either, as for a hash or a list that is too long. */
  isOpaque?: boolean;
  /**
   * Whether a scan may miss effects, because others may use the signature later. Ignored if the wallet understands the
   * request.
   */
  mayHideEffects?: boolean;
  recipient?: string;
  assetsDiffs: Outflow[];
  exposures: Exposure[];
}

interface Outflow {
  /** The token's contract, or the zero address for the chain's coin. */
  address: string;
  /** `undefined` if the request doesn't contain it. */
  rawValue?: string;
  decimals?: number;
  /** The token IDs of NFTs. */
  itemIds?: readonly string[];
  direction: 'out';
}

/** An allowance: `address` is the spender, `approval` the amount. */
interface Exposure {
  address: string;
  approval: string;
  asset: Pick<Outflow, 'address' | 'decimals' | 'itemIds'>;
}

interface Scan {
  error?: unknown;
  data?: JsonRpcScanResult;
}

/** An allowance of at least this amount counts as unlimited. */
export const UNLIMITED_ALLOWANCE = 2n ** 128n;

/**
 * Merges what the request itself says with its scan. The request's own data come first, and the scan can't override
 * them.
 */
export function reviewRequest(reading: RequestReading, { error, data }: Scan) {
  // If the scan has failed, `data` may still be that of an earlier scan, which is ignored.
  const answer = error ? undefined : data?.simulation;
  const scan = answer?.status === ScanStatus.SUCCESS ? answer : undefined;
  const diffs = scan?.assetsDiffs ?? [];
  const assetsDiffs = [
    ...reading.assetsDiffs.map(fromRequest => {
      const fromScan = diffs.find(it => isSameToken(it, fromRequest));
      const { rawValue = fromScan?.rawValue } = fromRequest;
      // The scan's value in US dollars is for the scan's own amount. It is shown only if both amounts are equal.
      const isAsMuch = safeNumber(fromScan?.rawValue).abs().eq(safeNumber(rawValue).abs());
      return {
        ...toLook(fromScan),
        ...fromRequest,
        rawValue,
        usdValue: isAsMuch ? fromScan?.usdValue : undefined,
      };
    }),
    // The changes that only the scan shows. The direction is compared, too: a call may pay out more of a token than it
    // costs.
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
  const hasEffects = assetsDiffs.length + exposures.length > 0;
  const isExplained = scan !== undefined && (hasEffects || !reading.mayHideEffects);
  const isUnread = reading.isOpaque || !(reading.isUnderstood || isExplained);
  return {
    assetsDiffs,
    exposures,
    tokens: listTokens([...assetsDiffs, ...exposures.map(({ asset }) => asset)]),
    isUnread,
    isVerified: isBenign && !isUnread && !hasEffects,
    recipient: reading.recipient ?? scan?.recipient,
    txLabel: scan?.txLabel,
  };
}

/** A scan may contain thousands of tokens. */
const MOST_TOKENS = 100;

/** The contracts whose decimals are needed, in lower case. */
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
