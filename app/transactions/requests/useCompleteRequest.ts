import { getProvider } from 'app/chains/providers/getProvider';
import { quote } from 'app/core/strangers/strangerTexts';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { BigNumber } from 'bignumber.js';
import { UnservedError } from 'kits/chains';
import { useEffect, useMemo, useState } from 'react';
import { type CustomParams, calculateTotalFee, pickFees, weiToCoins } from '../fees/feeData';
import { FETCH_INTERVAL_MS } from '../fees/gasEstimationSaga';
import { getDataFee } from '../fees/getDataFee';
import { DEFAULT_GAS_LIMIT, getGasLimit } from '../fees/getGasLimit';
import { useEstimateGas, useOfferedFees } from '../fees/useFees';
import type { CompleteTxRequest, TxRequest } from './TxRequest';

/** Counts what is still waiting to be mined too: the next transaction doesn't replace it. */
export const getTransactionNonce = async ({ chainId, from, nonce }: TxRequest): Promise<number> =>
  nonce || getProvider({ chainId }).getTransactionCount(from, 'pending');

const texts = appLabels.requestErrors;

interface Subject<Source> {
  chainId: number;
  /** What the request is made of. While it stays the same record, so does the request. */
  source: Source | undefined;
  build: (source: Source) => Promise<TxRequest>;
  customParams: CustomParams;
}

type Outcome =
  { request: CompleteTxRequest; dataFee: string } | { error: string; isRefused: boolean };

/**
 * Gives a request everything that it needs to be sent, ahead of the moment when the user says yes. What a
 * former source led to is never given for the present one, and what the chain refuses leaves no request.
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
    /** Exactly what is to be shown, judged and signed. */
    transactionRequest,
    /** The same with the wallet's own gas limit and nonce. */
    proposal,
    /** What its chain takes for the data beside the gas, in wei. */
    dataFee,
    totalFee: useMemo(
      () => transactionRequest && toTotalFee(transactionRequest, dataFee),
      [transactionRequest, dataFee],
    ),
    /** Whether everything has been asked for once, with or without success. */
    isInitialized: outcome !== undefined && feeData !== undefined,
    error: outcome && 'error' in outcome ? outcome.error : undefined,
  };
}

function toTotalFee(request: CompleteTxRequest, dataFee: string) {
  const wei = new BigNumber(calculateTotalFee(request)).plus(dataFee);
  const usual = calculateTotalFee(request, { gasLimit: DEFAULT_GAS_LIMIT });
  // What a rollup takes for a payment's bytes, as a fee or as more gas, changes with them and with each block.
  const unsteady = BigNumber.max(wei.minus(usual), 0);
  return {
    wei: wei.toFixed(),
    native: weiToCoins(wei),
    /** What has to stay behind, in wei, for all else of a coin to be sent in a minute. */
    reserve: wei.plus(unsteady.idiv(2)).toFixed(),
  };
}

/** Sooner than a person gives up, and not so soon that a busy chain gets no rest. */
const RETRY_MS = 3000;

/** Builds and completes anew every now and then: gas and nonce change while a person reads. */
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
        // A chain that can't be asked for a while changes nothing of what it said.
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
    // Sites that name the usual limit take whoever is paid for an account without code.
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
    return { error: describe(failure), isRefused };
  }
}

const REFUSALS: unknown[] = ['CALL_EXCEPTION', 'WRONG_DECIMALS', 'OWN_ADDRESS'];

interface Failure {
  code?: unknown;
  /** What the contract says itself; without it the reason is a guess. */
  revert?: unknown;
  reason?: string | null;
}

function describe(failure: Failure): string {
  if (failure instanceof UnservedError) return texts.unserved;
  const { code, revert, reason } = failure;
  if (code === 'INSUFFICIENT_FUNDS') return texts.unaffordable;
  if (code === 'WRONG_DECIMALS') return texts.wrongDecimals;
  if (code === 'OWN_ADDRESS') return texts.ownAddress;
  if (code !== 'CALL_EXCEPTION') return texts.unprepared;
  const words = revert ? quote(reason) : '';
  return words ? formatString(texts.refusedBecause, words) : texts.refused;
}
