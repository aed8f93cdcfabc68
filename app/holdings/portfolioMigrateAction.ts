import { typedCreateAsyncThunk } from 'app/core/store/thunks';

/** Will take over what the app's earlier generation stored of the portfolio. Not built yet: it does nothing. */
export const portfolioMigrateAction = typedCreateAsyncThunk(
  'portfolio/portfolioMigrateAction',
  async () => {},
);
