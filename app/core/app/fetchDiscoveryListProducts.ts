import { type DiscoveryProduct, discoveryApi } from 'app/core/api/discoveryApi';
import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { type QuickAccessDApp, setQuickAccessDApps } from './appSlice';

const MOST_PRODUCTS = 100;

/**
 * Fetches the quick-access dApps from the discovery service. Returns whether that worked. After a failure, the previous
 * dApps stay.
 */
export const fetchDiscoveryListProducts = typedCreateAsyncThunk(
  'discovery/initialDiscoveryLayoutConfigs',
  async (_argument: undefined, { dispatch }) => {
    const { layoutWidgetConfigs, listProducts } = discoveryApi.endpoints;
    try {
      // The layout itself isn't used. But if the service has no layout, it has no products to offer either.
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
