/*
 * Dispatches an action, waits for it and for the screen, and then runs an optional callback, all
 * inside one thunk.
 */
import type { Action } from '@reduxjs/toolkit';
import type { AppDispatch } from 'app/shell/store/store';
import { store } from './access';
import { typedCreateAsyncThunk } from './typedCreateAsyncThunk';

type Dispatchable = Action | Parameters<AppDispatch>[0];
type Callback = () => unknown;

const SETTLE_MS = 10;

const afterInteraction = typedCreateAsyncThunk(
  'root/dispatchAfterInteraction',
  async ([action, callback]: [Dispatchable, Callback?], { dispatch, rejectWithValue }) => {
    try {
      // A thunk is awaited to its end; a plain action is done at once.
      await dispatch(action as Action);
      await WaitForNextFrame(SETTLE_MS);
      await callback?.();
      return true;
    } catch (error) {
      // The error becomes the payload of a rejected action, so the returned promise still resolves
      // and callers must look at the result.
      return rejectWithValue(error);
    }
  },
);

/** Lets the screen settle between a heavy change of the state and what follows it. */
export const dispatchAfterInteraction = (action: Dispatchable, callback?: Callback) =>
  store.dispatch(afterInteraction([action, callback]));
