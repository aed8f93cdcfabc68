import { typedCreateAsyncThunk } from 'app/core/store/thunks';

/** Fills the quick-access dApps. Nothing shows them yet, so nothing is fetched. */
export const fetchDiscoveryListProducts = typedCreateAsyncThunk(
  'discovery/initialDiscoveryLayoutConfigs',
  async () => {},
);
