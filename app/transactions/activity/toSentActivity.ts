import appLabels from 'app/design-system/labels/appLabels';
import { BigNumber } from 'bignumber.js';
import { keccak256 } from 'ethers';
import { calculateTotalFee, weiToCoins } from '../fees/feeData';
import type { TxRequest } from '../requests/TxRequest';
import { ScanStatus } from '../scan/scanAnswer';
import { getTxSimulationResult, toTransactionScan } from '../scan/transactionScan';
import { $txKind, toActivityId } from './ActivityRecord';
import type { LocalActivity, SentActivity } from './localActivitiesSlice';
import { readTransfer } from './readTransfer';

type SignedRequest = TxRequest & { hash: string; nonce: number };

/** Details that only the caller knows, such as the amounts of a swap. */
export type KnownActivity = Partial<
  Pick<
    LocalActivity,
    'txKind' | 'decodedLabel' | 'contractApprovals' | 'tokenTransfers' | 'balanceDiffs'
  >
>;

/** In characters. A token may have a name of any length, and Android can't read stored entries above 2 MB. */
const LONGEST_RECORD = 50_000;

const WITHOUT_DETAILS = {
  decodedLabel: undefined,
  contractApprovals: [],
  tokenTransfers: [],
  balanceDiffs: [],
};

interface Context {
  /** The site that requested the transaction. */
  siteUrl?: string;
  /** The custom network that the transaction is sent to. */
  customNetworkId?: string;
  known?: KnownActivity;
}

/** `undefined` for a payment of native coins. */
const hashCall = ({ data = '0x' }: Pick<TxRequest, 'data'>): string | undefined =>
  data === '0x' ? undefined : keccak256(data);

/** Creates the record of a transaction that is about to be broadcast. */
export function toSentActivity(
  request: SignedRequest,
  { siteUrl, customNetworkId, known }: Context = {},
): SentActivity {
  const whole = { ...toActivity(request, siteUrl), customNetworkId, ...known };
  const isStorable = JSON.stringify(whole).length <= LONGEST_RECORD;
  return isStorable ? whole : { ...whole, ...WITHOUT_DETAILS };
}

/** Describes the transaction by its scan, made before the user agreed to it. */
function toActivity({ hash, nonce, ...request }: SignedRequest, siteUrl?: string): SentActivity {
  const { chainId, from, to } = request;
  const scan = getTxSimulationResult(toTransactionScan(request, siteUrl))?.simulation;
  const known = scan?.status === ScanStatus.SUCCESS ? scan : undefined;
  const payment = readTransfer(request);
  const isToSelf = payment?.to?.toLowerCase() === from.toLowerCase();
  // A payment to oneself changes no balance, so its scan shows nothing.
  const transfer = !known || isToSelf ? payment : undefined;
  const paymentKind = isToSelf ? 'self' : 'send';
  const simulated = (known?.assetsDiffs ?? []).map(diff => {
    const rawValue = new BigNumber(diff.rawValue).abs();
    return {
      from,
      to: known?.recipient ?? to,
      tokenAddress: diff.address ?? NativeTokenAddress,
      tokenStandard: diff.tokenStandard,
      name: diff.name,
      logo: diff.logoUrl,
      tokenId: undefined,
      symbol: diff.symbol,
      decimals: diff.decimals,
      rawValue: rawValue.toFixed(),
      value: rawValue.shiftedBy(-diff.decimals).toFixed(),
      direction: diff.direction,
    };
  });
  const moved = transfer ? [transfer] : simulated;
  return {
    sigId: toActivityId(chainId, hash),
    index: undefined,
    txKind: transfer ? paymentKind : ($txKind.safeParse(known?.txKind).data ?? 'generic'),
    txHash: hash,
    chainId,
    fromAddress: from,
    toAddress: to,
    ownerAddress: from.toLowerCase(),
    decodedLabel: known?.txLabel ?? (transfer && appLabels.activity.kinds.sent),
    rawValue: request.value,
    callHash: hashCall(request),
    nonce,
    transactionFeeInNative: Number(weiToCoins(calculateTotalFee(request))),
    receiptStatus: 'processing',
    blockInfo: {
      blockTimestamp: Math.floor(Date.now() / 1000),
      blockNumber: undefined,
      blockHash: undefined,
    },
    gasInfo: undefined,
    contractMethod: undefined,
    contractApprovals: (known?.exposures ?? []).map(({ address: spender, asset }) => ({
      tokenStandard: asset.type,
      owner: from,
      spender,
      tokenAddress: 'address' in asset ? asset.address : undefined,
      rawAmount: undefined,
      name: asset.name,
      logo: asset.logoUrl,
      symbol: asset.symbol,
      decimals: asset.decimals,
    })),
    tokenTransfers: moved,
    balanceDiffs: moved,
    isLocal: true,
    isNativeTx: transfer ? transfer.tokenStandard === 'native' : known?.isNativeTransfer,
  };
}
