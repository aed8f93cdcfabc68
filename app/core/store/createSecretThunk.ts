import type { AsyncThunkPayloadCreator } from '@reduxjs/toolkit';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { typedCreateAsyncThunk } from './typedCreateAsyncThunk';

/**
 * An asynchronous operation whose argument holds a PIN, a phrase or a key. Its actions carry a
 * function in place of the argument: no log, inspector or store can write that out.
 */
export function createSecretThunk<Returned, Argument>(
  type: string,
  run: AsyncThunkPayloadCreator<Returned, Argument, { state: RootState; dispatch: AppDispatch }>,
) {
  const operation = typedCreateAsyncThunk<Returned, () => Argument>(type, (reveal, api) =>
    run(reveal(), api),
  );
  return (argument: Argument) => operation(() => argument);
}
