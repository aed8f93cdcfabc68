import { createAsyncThunk } from '@reduxjs/toolkit';
import type { AppDispatch, RootState } from 'app/shell/store/store';

/** An asynchronous operation that knows the types of the store. */
export const typedCreateAsyncThunk = createAsyncThunk.withTypes<{
  state: RootState;
  dispatch: AppDispatch;
}>();
