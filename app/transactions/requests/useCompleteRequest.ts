import { getProvider } from 'app/chains/providers/getProvider';
import { quote } from 'app/core/untrustedTexts/untrustedTexts';
import type appLabels from 'app/design-system/labels/appLabels';
import { BigNumber } from 'bignumber.js';
import { UnservedError } from 'kits/chains';
import { useEffect, useMemo, useState } from 'react';
import { type CustomParams, calculateTotalFee, pickFees, weiToCoins } from '../fees/feeData';
import { FETCH_INTERVAL_MS } from '../fees/gasEstimationSaga';
import { getDataFee } from '../fees/getDataFee';
import { DEFAULT_GAS_LIMIT, getGasLimit } from '../fees/getGasLimit';
import { useEstimateGas, useOfferedFees } from '../fees/useFees';
import type { CompleteTxRequest, TxRequest } from './TxRequest';

/**
 * The nonce after those of all pending transactions, so that none is replaced. A nonce that a site has set is kept,
 * except 0: some sites send it without meaning it.
 */
export const getTransactionNonce = async ({ chainId, from, nonce }: TxRequest): Promise<number> =>
  nonce || getProvider({ chainId }).getTransactionCount(from, 'pending');

interface Subject<Source> {
  chainId: number;
  /**
   * What `build` makes the request from. Pass the same object while nothing has changed, since another object discards
   * the request. The request is rebuilt every 15 seconds.
   */
  source: Source | undefined;
  build: (source: Source) => Promise<TxRequest>;
  customParams: CustomParams;
}

/** Why a request can't be completed. */
export interface RequestFailure {
  /** The name of its text. */
  kind: keyof typeof appLabels.requestErrors;
  /** The message of the contract that refuses the request, in quotation marks. */
  reason?: string;
}

type Outcome =
  { request: CompleteTxRequest; dataFee: string } | { error: RequestFailure; isRefused: boolean };

/**
 * Adds the gas limit, nonce and fee to a request before the user confirms it. There is no request while a new `source`
 * is being completed, or if the chain refuses it.
 */
export function useCompleteRequest<Source>({
  chainId,
  source,
  build,
  customParams,
}: Subject<Source>) {
  useEstimateGas(chainId);
  const feeData = useOfferedFees(chainId, customParams);
  const outcome = useLatest(source, build);

  const { speed, gasLimit, nonce } = customParams;
  const { request: built, dataFee = '0' } = outcome && 'request' in outcome ? outcome : {};
  const proposal = useMemo(() => {
    const fees = pickFees(feeData, speed);
    return built && fees && { ...built, ...fees };
  }, [built, feeData, speed]);
  const transactionRequest = useMemo(
    () =>
      proposal && {
        ...proposal,
        gasLimit: gasLimit ?? proposal.gasLimit,
        nonce: nonce ?? proposal.nonce,
        isNonceProvisional: nonce === undefined && proposal.isNonceProvisional,
      },
    [proposal, gasLimit, nonce],
  );

  return {
    /**
     * Show and sign exactly this request. A payment is also scanned in this form. A site's request is scanned as the
     * site sent it: if the chain refuses it, this field is `undefined`, but the user still needs the scan.
     */
    transactionRequest,
    /** The same request, with the gas limit and nonce that it had before the user changed them. */
    proposal,
    /** The L1 data fee, in wei. */
    dataFee,
    totalFee: useMemo(
      () => transactionRequest && toTotalFee(transactionRequest, dataFee),
      [transactionRequest, dataFee],
    ),
    /** Whether the request and its fees have been loaded once, or have failed. */
    isInitialized: outcome !== undefined && feeData !== undefined,
    error: outcome && 'error' in outcome ? outcome.error : undefined,
  };
}

function toTotalFee(request: CompleteTxRequest, dataFee: string) {
  const wei = new BigNumber(calculateTotalFee(request)).plus(dataFee);
  const usual = calculateTotalFee(request, { gasLimit: DEFAULT_GAS_LIMIT });
  // Rollups charge for a payment's bytes, as an extra fee or as more gas. This part changes with the bytes and with
  // each block.
  const unsteady = BigNumber.max(wei.minus(usual), 0);
  return {
    wei: wei.toFixed(),
    native: weiToCoins(wei),
    /**
     * In wei. When the user sends the whole balance of a native coin, this much is kept back, since the fee may rise
     * until "Confirm".
     */
    reserve: wei.plus(unsteady.idiv(2)).toFixed(),
  };
}

/** Short enough that the user doesn't give up, and long enough not to overload a busy chain. */
const RETRY_MS = 3000;

/** Rebuilds and completes the request regularly, since its gas and nonce may change while the user reads. */
function useLatest<Source>(
  source: Source | undefined,
  build: (source: Source) => Promise<TxRequest>,
): Outcome | undefined {
  const [latest, setLatest] = useState<{ source: Source; outcome: Outcome }>();
  useEffect(() => {
    if (source === undefined) return;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const renew = async () => {
      const outcome = await complete(source, build);
      if (!isWanted) return;
      setLatest(known => {
        // If the chain doesn't respond for a while, its last response stays valid.
        const isOutage = 'error' in outcome && !outcome.isRefused;
        const isKnown = known?.source === source && 'request' in known.outcome;
        return isOutage && isKnown ? known : { source, outcome };
      });
      timer = setTimeout(renew, 'error' in outcome ? RETRY_MS : FETCH_INTERVAL_MS);
    };
    void renew();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [source, build]);

  return latest?.source === source ? latest?.outcome : undefined;
}

async function complete<Source>(
  source: Source,
  build: (source: Source) => Promise<TxRequest>,
): Promise<Outcome> {
  try {
    const built = await build(source);
    // Sites that set the usual limit assume that the recipient is no contract. That may be wrong, so the chain
    // estimates the gas.
    const isUsual = built.gasLimit === DEFAULT_GAS_LIMIT;
    const request = isUsual ? { ...built, gasLimit: undefined } : built;
    const [gasLimit, nonce, dataFee] = await Promise.all([
      request.gasLimit ?? getGasLimit(request.chainId, request),
      getTransactionNonce(request),
      getDataFee(request),
    ]);
    return {
      request: { ...request, gasLimit, nonce, isNonceProvisional: !request.nonce },
      dataFee,
    };
  } catch (error) {
    Log.error('generateTxRequest error: ', error);
    const failure = error as Failure;
    const isRefused = REFUSALS.includes(failure.code);
    return { error: toRequestFailure(failure), isRefused };
  }
}

const REFUSALS: unknown[] = ['CALL_EXCEPTION', 'WRONG_DECIMALS', 'OWN_ADDRESS'];

interface Failure {
  code?: unknown;
  /** The contract's error, decoded by ethers. Without it, `reason` is a guess of ethers, such as "require(false)". */
  revert?: unknown;
  reason?: string | null;
}

function toRequestFailure(failure: Failure): RequestFailure {
  if (failure instanceof UnservedError) return { kind: 'unserved' };
  const { code, revert, reason } = failure;
  if (code === 'INSUFFICIENT_FUNDS') return { kind: 'unaffordable' };
  if (code === 'WRONG_DECIMALS') return { kind: 'wrongDecimals' };
  if (code === 'OWN_ADDRESS') return { kind: 'ownAddress' };
  if (code !== 'CALL_EXCEPTION') return { kind: 'unprepared' };
  const words = revert ? quote(reason) : '';
  return words ? { kind: 'refused', reason: words } : { kind: 'refused' };
}
