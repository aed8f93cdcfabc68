import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { useNativeToken } from 'app/holdings/ui/useTokens';
import { useEffect, useMemo } from 'react';
import { type CustomParams, type FeeData, offerFees } from './feeData';
import { resetGasEstimation, startEstimateGas, stopEstimateGas } from './gasEstimationSlice';

/**
 * The fees that a request can pay on that chain. `undefined` before the first response, empty if the fees couldn't be
 * fetched.
 */
export function useOfferedFees(
  chainId: number,
  { fees, reserved }: CustomParams,
): FeeData | undefined {
  const feeData = useAppSelector(({ gasEstimation }) => gasEstimation.feeData[chainId]);
  return useMemo(() => offerFees(feeData, { fees, reserved }), [feeData, fees, reserved]);
}

/** The native coin, which pays a chain's fees. If the account doesn't hold any, only its symbol is known. */
export function useFeeCoin(chainId: number) {
  const chainConfig = useChainConfigByChainId(chainId);
  const held = useNativeToken(chainId);
  const symbol = toUnit(held?.symbol ?? chainConfig?.nativeToken.symbol) || undefined;
  const rawBalance = held?.rawBalance;
  const price = held?.exchange.price;
  return useMemo(() => ({ symbol, rawBalance, price }), [symbol, rawBalance, price]);
}

export type FeeCoin = ReturnType<typeof useFeeCoin>;

/**
 * Polls the chain's fees while the component is mounted. They are not updated while a component that was mounted later
 * polls another chain.
 */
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
