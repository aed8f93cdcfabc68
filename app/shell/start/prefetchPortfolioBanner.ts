import { discoveryApi } from 'app/core/api/discoveryApi';
import { store } from 'app/core/store/access';

/** Fetches the banners of the portfolio before it opens. */
export async function prefetchPortfolioBanner(): Promise<void> {
  const { initiate } = discoveryApi.endpoints.portfolioBannerWidgetData;
  await store.dispatch(initiate(undefined, { subscribe: false, forceRefetch: true })).unwrap();
}
