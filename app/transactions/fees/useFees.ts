import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { toUnit } from 'app/core/strangers/strangerTexts';
import { useNativeToken } from 'app/holdings/ui/useTokens';
import { useEffect, useMemo } from 'react';
import { type CustomParams, type FeeData, offerFees } from './feeData';
import { resetGasEstimation, startEstimateGas, stopEstimateGas } from './gasEstimationSlice';

/** What a request to that chain can pay: absent before the first answer, empty when the fees can't be had. */
export function useOfferedFees(
  chainId: number,
  { fees, reserved }: CustomParams,
): FeeData | undefined {
  const feeData = useAppSelector(({ gasEstimation }) => gasEstimation.feeData[chainId]);
  return useMemo(() => offerFees(feeData, { fees, reserved }), [feeData, fees, reserved]);
}

/** The coin that a chain's fees are paid in. An account that holds none of it can still be told its name. */
export function useFeeCoin(chainId: number) {
  const chainConfig = useChainConfigByChainId(chainId);
  const held = useNativeToken(chainId);
  const symbol = toUnit(held?.symbol ?? chainConfig?.nativeToken.symbol) || undefined;
  const rawBalance = held?.rawBalance;
  const price = held?.exchange.price;
  return useMemo(() => ({ symbol, rawBalance, price }), [symbol, rawBalance, price]);
}

export type FeeCoin = ReturnType<typeof useFeeCoin>;

/** Keeps the chain's fees fresh while the caller is there, covered by other screens or not. */
export function useEstimateGas(
  chainId: number | undefined,
  { resetPreviousData = false } = {},
): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (chainId === undefined) return;
    if (resetPreviousData) dispatch(resetGasEstimation());
    dispatch(startEstimateGas(chainId));
    return () => {
      dispatch(stopEstimateGas(chainId));
    };
  }, [dispatch, chainId, resetPreviousData]);
}
