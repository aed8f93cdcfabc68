import { typedCreateAsyncThunk } from 'app/core/store/thunks';

/** Takes over the portfolio of the app's earlier generation. The portfolio isn't there yet. */
export const portfolioMigrateAction = typedCreateAsyncThunk(
  'portfolio/portfolioMigrateAction',
  async () => {},
);
