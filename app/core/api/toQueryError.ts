import type { FetchBaseQueryError } from '@reduxjs/toolkit/query';

/** Whatever a question failed with, in the form in which the caches keep errors. */
export function toQueryError(error: unknown): FetchBaseQueryError {
  if (typeof error === 'object' && error !== null && 'status' in error) {
    return error as FetchBaseQueryError;
  }
  return { status: 'CUSTOM_ERROR', error: error instanceof Error ? error.message : String(error) };
}
