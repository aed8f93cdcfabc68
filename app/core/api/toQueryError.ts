import type { FetchBaseQueryError } from '@reduxjs/toolkit/query';

/** Converts any error to the form in which RTK Query caches errors. */
export function toQueryError(error: unknown): FetchBaseQueryError {
  if (typeof error === 'object' && error !== null && 'status' in error) {
    return error as FetchBaseQueryError;
  }
  return { status: 'CUSTOM_ERROR', error: error instanceof Error ? error.message : String(error) };
}
