import { z } from 'zod';
import { $safeArray, optional, optionalList } from './fields';
import { path } from './path';
import { toQueryError } from './toQueryError';
import { walletManagerApi } from './walletManagerApi';

const optionalText = optional(z.string());

const $discoveryWidgetData = z
  .object({
    item_id: z.string(),
    item_index: z.number(),
    launch_url: z.string(),
    name: optionalText,
    sub_name: optionalText,
    logo_url: optionalText,
    background_url: optionalText,
    extra_info: optional(z.object({ description: optionalText, product_type: optionalText })),
  })
  .transform(item => ({
    id: item.item_id,
    index: item.item_index,
    launchUrl: item.launch_url,
    title: item.name ?? '',
    subName: item.sub_name,
    hostName: URL.canParse(item.launch_url) ? new URL(item.launch_url).hostname : item.sub_name,
    logoUrl: item.logo_url,
    backgroundUrl: item.background_url,
    description: item.extra_info?.description ?? '',
    categories: item.extra_info?.product_type ? [item.extra_info.product_type] : [],
  }));

/** A card that leads to a page or a screen. */
export type DiscoveryWidgetData = z.output<typeof $discoveryWidgetData>;

const $layoutWidgetConfig = z.object({ id: z.string(), item_type: z.string() });

const $page = z.object({
  result: z.object({ items: optionalList(z.unknown()), paging: z.unknown().optional() }),
});

interface ItemList<Item> {
  items: Item[];
  paging?: unknown;
}

/** The pages and products that the maker's discovery service shows in the wallet. */
export const discoveryApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The cards of the home tab, in their order. */
    portfolioBannerWidgetData: build.query<ItemList<DiscoveryWidgetData>, void>({
      queryFn: async (_argument, _api, _options, ask) => {
        const read = async (url: string) => {
          const { data, error } = await ask(`/discovery-center/public/${url}`);
          if (error) throw error;
          return $page.parse(data).result;
        };
        try {
          const layouts = await read('layouts/active/widgets?service_name=portfolio_mobile');
          const [layout] = $safeArray(layouts.items, $layoutWidgetConfig);
          if (!layout) return { data: { items: [] } };
          const { items, paging } = await read(path`widgets/${layout.id}`);
          const cards = $safeArray(items, $discoveryWidgetData);
          return { data: { items: cards.sort((a, b) => a.index - b.index), paging } };
        } catch (error) {
          Log.error('portfolioBannerWidgetData - queryFn', error);
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});

export const { usePortfolioBannerWidgetDataQuery } = discoveryApi;
