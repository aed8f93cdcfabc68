import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { useEffect } from 'react';
import type { FeeData } from './feeData';
import { resetGasEstimation, startEstimateGas, stopEstimateGas } from './gasEstimationSlice';

/** The chain's fees: absent before the first answer, empty when they can't be had. */
export const useFeeDataByChainId = (chainId: number | undefined): FeeData | undefined =>
  useAppSelector(({ gasEstimation }) =>
    chainId === undefined ? undefined : gasEstimation.feeData[chainId],
  );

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
