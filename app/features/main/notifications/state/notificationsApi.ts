import { $optionalValidItems, optional } from 'app/core/api/fields';
import { path } from 'app/core/api/path';
import { DEFAULT_PAGE_SIZE, walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';

export const notificationItemSchema = z
  .object({
    id: z.string(),
    title: z.string(),
    description: optional(z.string()),
    icon_url: optional(z.string()),
    trigger_time_utc: z.number(),
  })
  .transform(({ icon_url, trigger_time_utc, description = '', ...item }) => ({
    ...item,
    description,
    iconUrl: icon_url,
    /** Seconds since the epoch. */
    triggerTimeUtc: trigger_time_utc,
  }));

export type NotificationItem = z.output<typeof notificationItemSchema>;

export const notificationPagingSchema = z.object({
  /** Items that the server holds, on all pages. */
  total: z.number(),
  page: z.number(),
  size: z.number(),
});

export const notificationButtonSchema = z
  .object({ label: z.string().min(1), callback_url: z.string().min(1) })
  .transform(({ label, callback_url }) => ({ label, callbackUrl: callback_url }));

/** A button that lacks its label or its link isn't shown. */
const $button = optional(
  z.object({ label: optional(z.string()), callback_url: optional(z.string()) }),
).transform(button => notificationButtonSchema.safeParse(button).data);

export const notificationDetailsSchema = z
  .object({
    id: z.string(),
    title: z.string(),
    description: z.string(),
    icon_url: optional(z.string()),
    trigger_time_utc: z.number(),
    content: z.string(),
    primary_btn: $button,
    secondary_btn: $button,
  })
  .transform(({ icon_url, trigger_time_utc, primary_btn, secondary_btn, ...details }) => ({
    ...details,
    iconUrl: icon_url,
    /** Seconds since the epoch. */
    triggerTimeUtc: trigger_time_utc,
    primaryBtn: primary_btn,
    secondaryBtn: secondary_btn,
  }));

export type NotificationDetails = z.output<typeof notificationDetailsSchema>;

const $page = z.object({
  data: z.object({
    items: $optionalValidItems(notificationItemSchema),
    paging: notificationPagingSchema,
  }),
});

export type NotificationPage = z.output<typeof $page>['data'];

export const notificationsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The news for an address, page by page. */
    getNotifications: build.infiniteQuery<NotificationPage, string, { p: number; ps: number }>({
      infiniteQueryOptions: {
        initialPageParam: { p: 1, ps: DEFAULT_PAGE_SIZE },
        getNextPageParam: (last, pages, { p, ps }) => {
          const loaded = pages.reduce((count, { items }) => count + items.length, 0);
          const isLast = loaded === last.paging.total || last.items.length === 0;
          return isLast ? undefined : { p: p + 1, ps };
        },
      },
      query: ({ queryArg: address, pageParam: { p, ps } }) =>
        path`/manager/v3/public/notifications/news/users/${address}?p=${p}&ps=${ps}`,
      transformResponse: body => $page.parse(body).data,
    }),
    getNotificationDetails: build.query<NotificationDetails, string>({
      query: id => path`/manager/v3/public/notifications/news/${id}`,
      transformResponse: body => z.object({ data: notificationDetailsSchema }).parse(body).data,
    }),
  }),
});

export const { useGetNotificationsInfiniteQuery, useGetNotificationDetailsQuery } =
  notificationsApi;
