/*
 * Adds two news queries to the shared wallet manager API: a paged list for an address, and the
 * details of one item. Zod schemas check the answers and rename their fields, so the cache holds
 * the app's shape and not the server's. Both queries use `toNews` for the common fields. An
 * invalid item is left out of a list, whereas missing paging or a missing text makes the whole
 * request fail.
 */
import { $optionalValidItems, dispensable } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { DEFAULT_PAGE_SIZE, walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';

/** The latest time that a `Date` can hold, in seconds. */
const LAST_SECOND = 8.64e12;

/**
 * The time is limited so that it still fits a `Date` after conversion: 8.64e12 seconds are 8.64e15
 * milliseconds, the end of its range.
 */
const $news = z.object({
  id: z.string(),
  title: z.string(),
  description: dispensable(z.string()),
  icon_url: dispensable(z.string()),
  trigger_time_utc: z.number().min(0).max(LAST_SECOND),
});

const toNews = ({ id, title, description = '', ...news }: z.output<typeof $news>) => ({
  id,
  title,
  description,
  iconUrl: news.icon_url,
  /** Seconds since the epoch. */
  triggerTimeUtc: news.trigger_time_utc,
});

const $item = $news.transform(toNews);

export type NotificationItem = z.output<typeof $item>;

/** A button that lacks its label or its link isn't shown. */
const $button = z
  .object({ label: z.string().min(1), callback_url: z.string().min(1) })
  .transform(({ label, callback_url }) => ({ label, callbackUrl: callback_url }));

/**
 * Built on `$news` and not on `$item`, because a schema that ends in a transform can't be
 * extended.
 */
const $details = $news
  .extend({
    content: z.string(),
    primary_btn: dispensable($button),
    secondary_btn: dispensable($button),
  })
  .transform(({ content, primary_btn, secondary_btn, ...news }) => ({
    ...toNews(news),
    content,
    primaryBtn: primary_btn,
    secondaryBtn: secondary_btn,
  }));

export type NotificationDetails = z.output<typeof $details>;

/** `total` counts the items of all pages. */
const $paging = z.object({
  total: z.number(),
  page: z.number(),
  size: z.number(),
});

const $page = z.object({
  data: z.object({
    items: $optionalValidItems($item),
    paging: $paging,
  }),
});

type NotificationPage = z.output<typeof $page>['data'];

export const notificationsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The news for an address, page by page. */
    getNotifications: build.infiniteQuery<NotificationPage, string, { p: number; ps: number }>({
      infiniteQueryOptions: {
        initialPageParam: { p: 1, ps: DEFAULT_PAGE_SIZE },
        // With 25 items and a size of 10, pages 1 and 2 cover 10 and 20, so another follows; page
        // 3 covers 30 and is the last. An empty page also ends the list, even if `total` promises
        // more.
        getNextPageParam: ({ items, paging }, _pages, { p, ps }) =>
          items.length === 0 || p * ps >= paging.total ? undefined : { p: p + 1, ps },
      },
      query: ({ queryArg: address, pageParam: { p, ps } }) =>
        path`/manager/v3/public/notifications/news/users/${address}?p=${p}&ps=${ps}`,
      transformResponse: body => $page.parse(body).data,
    }),
    getNotificationDetails: build.query<NotificationDetails, string>({
      query: id => path`/manager/v3/public/notifications/news/${id}`,
      transformResponse: body => z.object({ data: $details }).parse(body).data,
    }),
  }),
});

export const { useGetNotificationsInfiniteQuery, useGetNotificationDetailsQuery } =
  notificationsApi;
