import { type Action, type AsyncThunkPayloadCreator, createAsyncThunk } from '@reduxjs/toolkit';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { store } from './access';

/** Like `createAsyncThunk`, but `getState` and `dispatch` have the types of the wallet's store. */
export const typedCreateAsyncThunk = createAsyncThunk.withTypes<{
  state: RootState;
  dispatch: AppDispatch;
}>();

/**
 * Creates a thunk whose argument contains a PIN, a phrase or a key. Its actions carry a function instead of the
 * argument, so that no log, inspector or store can record the secret. The function returns the argument only once,
 * because sagas keep their last action in memory.
 */
export function createSecretThunk<Returned, Argument>(
  type: string,
  run: AsyncThunkPayloadCreator<Returned, Argument, { state: RootState; dispatch: AppDispatch }>,
) {
  const operation = typedCreateAsyncThunk<Returned, () => Argument>(type, (reveal, api) =>
    run(reveal(), api),
  );
  return (argument: Argument) => {
    let secret: Argument | undefined = argument;
    return operation(() => {
      const revealed = secret as Argument;
      secret = undefined;
      return revealed;
    });
  };
}

type Dispatchable = Action | Parameters<AppDispatch>[0];
type Callback = () => unknown;

const SETTLE_MS = 10;

const afterInteraction = typedCreateAsyncThunk(
  'root/dispatchAfterInteraction',
  async ([action, callback]: [Dispatchable, Callback?], { dispatch, rejectWithValue }) => {
    try {
      await dispatch(action as Action);
      await WaitForNextFrame(SETTLE_MS);
      await callback?.();
      return true;
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);

/**
 * Dispatches an action and waits until it is done. Then it lets the screen render the change, and runs the callback.
 */
export const dispatchAfterInteraction = (action: Dispatchable, callback?: Callback) =>
  store.dispatch(afterInteraction([action, callback]));
