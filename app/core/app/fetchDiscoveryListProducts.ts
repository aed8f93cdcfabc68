import { type DiscoveryProduct, discoveryApi } from 'app/core/api/discoveryApi';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { type QuickAccessDApp, setQuickAccessDApps } from './appSlice';

const MOST_PRODUCTS = 100;

/**
 * Fills the quick-access dApps with what the discovery service lists, and gives whether it did. After a failure
 * they stay as they are.
 */
export const fetchDiscoveryListProducts = typedCreateAsyncThunk(
  'discovery/initialDiscoveryLayoutConfigs',
  async (_argument: undefined, { dispatch }) => {
    const { layoutWidgetConfigs, listProducts } = discoveryApi.endpoints;
    try {
      // Nobody reads it, but without a layout the service has nothing to offer.
      await dispatch(layoutWidgetConfigs.initiate(undefined, { subscribe: false })).unwrap();
      const question = listProducts.initiate(
        { ps: MOST_PRODUCTS },
        { subscribe: false, forceRefetch: true },
      );
      const { items } = await dispatch(question).unwrap();
      dispatch(setQuickAccessDApps(items.map(toQuickAccessDApp)));
      return true;
    } catch (error) {
      Log.error('fetchDiscoveryListProducts', error);
      return false;
    }
  },
);

const toQuickAccessDApp = (product: DiscoveryProduct): QuickAccessDApp => ({
  id: product.id,
  title: product.name ?? '',
  url: product.launchUrl,
  icon: product.logoUrl ?? '',
  categories: [product.type],
  description: '',
});
