import { type SkipToken, skipToken } from '@reduxjs/toolkit/query';
import { useGetAddressQuery, useGetNameQuery } from './knsApi';

const ALWAYS_ASK = { refetchOnMountOrArgChange: true };

/** The address of a name, with the name that this address calls itself: they may differ. */
export function useKnsGetAddressWithPN(name: string | SkipToken) {
  // The answer to an earlier name must never pass for this one's: hence not `data`.
  const forward = useGetAddressQuery(name, ALWAYS_ASK);
  const address = forward.isError ? null : forward.currentData;
  const reverse = useGetNameQuery(address || skipToken, ALWAYS_ASK);
  return {
    address,
    primaryName: address ? reverse.currentData : null,
    isLoading: forward.isFetching || reverse.isFetching,
    error: forward.error ?? reverse.error,
  };
}
