/*
 * Deletes all sessions through the manager that `getDapps` returns, and turns an error into the
 * thunk's rejected value.
 */
import { getDapps } from 'app/chains/dappAccess';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';

/** Ends the connections with all dApps. */
export const resetSessionsData = typedCreateAsyncThunk(
  'sessions/resetData',
  async (_: undefined, { rejectWithValue }) => {
    try {
      await getDapps().sessionsManager.deleteAllSessions();
    } catch (error) {
      return rejectWithValue(error);
    }
  },
);
