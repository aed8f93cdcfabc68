/*
 * Adds the queries of the discovery service to `walletManagerApi` and turns its snake-case answers
 * into the app's own objects. An answer is read in two steps: a schema for the envelope throws if
 * the whole has the wrong form, then `$safeArray` reads the members one by one and leaves out
 * those that don't fit. So a bad item costs itself alone, while a bad envelope fails the query.
 */
import { z } from 'zod';
import { $name, $safeArray, $webUrl, optional, optionalList } from './fields';
import { path } from './path';
import { toQueryError } from './toQueryError';
import { $verifiedLevel } from './verifiedLevel';
import { walletManagerApi } from './walletManagerApi';

const optionalText = optional(z.string());
const optionalName = optional($name);

const $discoveryWidgetData = z
  .object({
    item_id: z.string(),
    item_index: z.number(),
    launch_url: z.string(),
    name: optionalName,
    sub_name: optionalText,
    logo_url: optionalText,
    background_url: optionalText,
    extra_info: optional(z.object({ description: optionalName, product_type: optionalText })),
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

const $layoutWidgetConfig = z
  .object({ id: z.string(), item_type: z.string() })
  .transform(layout => ({ id: layout.id, itemType: layout.item_type }));

/**
 * `social_platforms` isn't passed on, but it is required: an item without that list is dropped.
 * `verified_level` stays plain text, so an unknown level doesn't cost a product its place.
 */
const $discoveryProduct = z
  .object({
    id: z.string(),
    type: z.enum(['dapp', 'game']),
    social_platforms: z.array(z.unknown()),
    name: optionalName,
    launch_url: $webUrl,
    logo_url: optionalText,
    verified_level: optionalText,
  })
  .transform(product => ({
    id: product.id,
    type: product.type,
    name: product.name,
    launchUrl: product.launch_url,
    logoUrl: product.logo_url,
    verifiedLevel: product.verified_level,
  }));

export type DiscoveryProduct = z.output<typeof $discoveryProduct>;

/**
 * Stricter than a product: the name and the logo's URL are required, and a level that
 * `$verifiedLevel` refuses drops the item. A missing level or null is fine.
 */
const $widgetQueryItem = z
  .object({
    id: z.string(),
    name: $name,
    type: z.enum(['dapp', 'game', 'collection_item']),
    logo_url: $webUrl,
    launch_url: $webUrl,
    verified_level: optional($verifiedLevel),
    extra_info: z.unknown().optional(),
  })
  .transform(item => ({
    id: item.id,
    name: item.name,
    type: item.type,
    logoUrl: item.logo_url,
    launchUrl: item.launch_url,
    verifiedLevel: item.verified_level,
    extraInfo: item.extra_info,
  }));

export type WidgetQueryItem = z.output<typeof $widgetQueryItem>;

/** The search results of one kind, such as dApps. `title` is the server's name for the kind. */
export interface WidgetQuerySection {
  title: string;
  data: WidgetQueryItem[];
}

/**
 * The kinds are `unknown` here, so that one with a wrong value can't fail the others.
 */
const $searchAnswer = z.object({
  result: z.object({ items: optional(z.record(z.string(), z.unknown())) }),
});

function toSections(body: unknown): WidgetQuerySection[] {
  // The default also covers null, which `optional` has turned into `undefined`.
  const { items = {} } = $searchAnswer.parse(body).result;
  // A kind that isn't a list yields no items and is then filtered out: `{ games: [valid], tokens:
  // 'none' }` gives one section, `games`.
  return Object.entries(items)
    .map(([title, found]) => ({ title, data: $safeArray(found, $widgetQueryItem) }))
    .filter(({ data }) => data.length > 0);
}

/**
 * Checks that `items` is a list, missing or null, and leaves its members to `$safeArray`. Anything
 * else there throws.
 */
const $page = z.object({
  result: z.object({ items: optionalList(z.unknown()), paging: z.unknown().optional() }),
});

interface ItemList<Item> {
  items: Item[];
  paging?: unknown;
}

function toItemList<Schema extends z.ZodType>(
  body: unknown,
  schema: Schema,
): ItemList<z.output<Schema>> {
  // Items are dropped here without a log entry, so a page can hold fewer of them than `paging` or
  // the requested size suggests.
  const { items, paging } = $page.parse(body).result;
  return { items: $safeArray(items, schema), paging };
}

/** The pages and products that Kestrel's discovery service shows in the wallet. */
export const discoveryApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    widgetSearch: build.query<WidgetQuerySection[], { q: string }>({
      // Each text searched for has its own cache entry, which is removed as soon as nothing uses
      // it.
      query: ({ q }) => path`/discovery-center/public/generics/search?q=${q}`,
      transformResponse: toSections,
      keepUnusedDataFor: 0,
    }),
    layoutWidgetConfigs: build.query<ItemList<z.output<typeof $layoutWidgetConfig>>, void>({
      query: () => '/discovery-center/public/layouts/active/widgets',
      transformResponse: body => toItemList(body, $layoutWidgetConfig),
    }),
    widgetData: build.query<
      ItemList<DiscoveryWidgetData>,
      { layoutId: string; p: number; ps: number }
    >({
      query: ({ layoutId, p, ps }) =>
        path`/discovery-center/public/widgets/${layoutId}?p=${p}&ps=${ps}`,
      transformResponse: body => toItemList(body, $discoveryWidgetData),
    }),
    listProducts: build.query<ItemList<DiscoveryProduct>, { ps: number }>({
      query: ({ ps }) => path`/discovery-center/public/products?ps=${ps}&is_active=true`,
      transformResponse: body => toItemList(body, $discoveryProduct),
    }),
    /** The cards of the home tab, in their order. */
    portfolioBannerWidgetData: build.query<ItemList<DiscoveryWidgetData>, void>({
      // Needs `queryFn` because the second request depends on the answer to the first, and `query`
      // can describe just one.
      queryFn: async (_argument, _api, _options, baseQuery) => {
        const read = async (url: string) => {
          // `baseQuery` returns its errors. Throwing them brings failed requests and unreadable
          // answers to the same `catch`.
          const { data, error } = await baseQuery(`/discovery-center/public/${url}`);
          if (error) throw error;
          return $page.parse(data).result;
        };
        try {
          const layouts = await read('layouts/active/widgets?service_name=portfolio_mobile');
          // Takes the first layout that can be read and ignores the others.
          const [layout] = $safeArray(layouts.items, $layoutWidgetConfig);
          // Having no layout is a valid state, shown as an empty list and not as an error.
          if (!layout) return { data: { items: [] } };
          const { items, paging } = await read(path`widgets/${layout.id}`);
          const cards = $safeArray(items, $discoveryWidgetData);
          // Sorting in place is harmless, as `$safeArray` made this array. Cards with the same
          // index keep the server's order.
          return { data: { items: cards.sort((a, b) => a.index - b.index), paging } };
        } catch (error) {
          Log.error('portfolioBannerWidgetData - queryFn', error);
          // RTK Query expects a `queryFn` to return its error; a thrown one would be reported as
          // unhandled.
          return { error: toQueryError(error) };
        }
      },
    }),
  }),
});

export const { usePortfolioBannerWidgetDataQuery, useWidgetSearchQuery } = discoveryApi;
