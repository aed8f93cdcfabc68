import { getProvider } from 'app/chains/providers/getProvider';
import { findNetwork } from 'app/chains/state/readChains';
import { store } from 'app/core/store/access';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { ChainId } from 'kits/chains';
import { waitAtMost } from 'kits/waitAtMost';
import { type FeeData, type FeeRecord, GasSpeed } from './feeData';
import { FeeLevel, type GasSuggestion, gasApi } from './gasApi';
import { setFeeData } from './gasEstimationSlice';

const ANSWER_LIMIT_MS = 5000;

const twoGwei: FeeData = { normal: { gasPrice: '2000000000' } };

/** The fees of these chains if neither the server nor the node responds. */
export const DefaultFeeDataByChain: Record<number, FeeData | undefined> = {
  [ChainId.KESTREL]: twoGwei,
  [ChainId.LARKSPUR]: twoGwei,
};

const SPEED_OF_LEVEL = {
  [FeeLevel.LOW]: GasSpeed.SLOW,
  [FeeLevel.MEDIUM]: GasSpeed.NORMAL,
  [FeeLevel.HIGH]: GasSpeed.FAST,
};

export function getFeeDataBySpeedFromFeeResponse(suggestion: GasSuggestion): FeeData {
  const isLegacy = suggestion.type === 'legacy';
  const toRecord = (fees: NonNullable<GasSuggestion['low']>): FeeRecord | undefined => {
    if (isLegacy) return fees.gas_price ? { gasPrice: fees.gas_price } : undefined;
    const { max_fee_per_gas: maxFeePerGas, max_priority_fee_per_gas: maxPriorityFeePerGas } = fees;
    if (!maxFeePerGas || !maxPriorityFeePerGas) return undefined;
    // No chain accepts a tip above the cap, and ethers refuses to sign it.
    if (BigInt(maxPriorityFeePerGas) > BigInt(maxFeePerGas)) return undefined;
    return { maxFeePerGas, maxPriorityFeePerGas, baseFeePerGas: suggestion.base_fee_per_gas };
  };
  return Object.fromEntries(
    Object.values(FeeLevel).flatMap(level => {
      const record = suggestion[level] && toRecord(suggestion[level]);
      return record ? [[SPEED_OF_LEVEL[level], record]] : [];
    }),
  );
}

/** The fees that the chain's node suggests, which may be 0. `undefined` if it suggests none. */
async function readNodeFees(
  chainId: number,
  { prefersCap = false } = {},
): Promise<FeeData | undefined> {
  const provider = getProvider({ chainId });
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = await provider.getFeeData();
  const hasCap = prefersCap && maxFeePerGas !== null;
  if (gasPrice !== null && !hasCap) return { normal: { gasPrice: `${gasPrice}` } };
  if (maxFeePerGas === null) return undefined;
  const tip = maxPriorityFeePerGas ?? 0n;
  return {
    normal: {
      maxFeePerGas: `${maxFeePerGas}`,
      maxPriorityFeePerGas: `${tip}`,
      baseFeePerGas: `${maxFeePerGas - tip}`,
    },
  };
}

/**
 * Fetches a chain's present fees from the server, or else from the chain's node. The server doesn't know custom
 * networks.
 */
async function fetchFeeData(chainId: number): Promise<FeeData | undefined> {
  const config = findNetwork(chainId);
  if (!config || config.isCustom) return readNodeFees(chainId);
  const { initiate } = gasApi.endpoints.getGasSuggestion;
  const request = initiate(config.chainName, { subscribe: false, forceRefetch: true });
  const suggestion = await store.dispatch(request).unwrap().catch(logError);
  const feeData = suggestion && getFeeDataBySpeedFromFeeResponse(suggestion);
  if (feeData?.normal) return feeData;
  // A fee cap is preferred: it still suffices if the base fee rises. But if the stored fees are gas prices, the user
  // may have entered a gas price. `offerFees` would ignore it once the chain's fees are caps.
  const known = store.getState().gasEstimation.feeData[chainId]?.normal;
  return readNodeFees(chainId, { prefersCap: !known?.gasPrice });
}

const logError = (error: unknown) => Log.error('getInstantFeeData() error: ', error);

/**
 * Fetches a chain's fees and stores them, even if they arrive late. After five seconds without fees, those known before
 * stay. If there are none, the chain's default is stored, or an empty record.
 */
export const getInstantFeeData = typedCreateAsyncThunk(
  'app/getInstantFeeData',
  async ({ chainId }: { chainId: number }, { dispatch, getState }): Promise<FeeData> => {
    const keep = (feeData: FeeData) => dispatch(setFeeData({ chainId, feeData })).payload.feeData;
    const fetching = fetchFeeData(chainId).then(feeData => feeData && keep(feeData), logError);
    const fresh = await waitAtMost(ANSWER_LIMIT_MS, fetching);
    if (fresh) return fresh;
    const known = getState().gasEstimation.feeData[chainId];
    return keep(known?.normal ? {} : (DefaultFeeDataByChain[chainId] ?? {}));
  },
);
