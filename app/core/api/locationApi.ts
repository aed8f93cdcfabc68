/*
 * Adds a location query to `walletManagerApi` whose answer may lack either field.
 */
import { z } from 'zod';
import { dispensable } from './fields';
import { walletManagerApi } from './walletManagerApi';

/**
 * Each field is judged alone: `{ country: 7, currency_code: 'EUR' }` logs the country, leaves it
 * undefined and keeps `EUR`. A body that isn't an object still throws.
 */
const $location = z.object({
  country: dispensable(z.string()),
  currency_code: dispensable(z.string()),
});

type Location = z.output<typeof $location>;

export const locationApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    /** The user's country and currency. Never cached. */
    getLocation: build.query<Location, void>({
      query: () => '/wallet-manager/v2/public/location',
      transformResponse: body => $location.parse(body),
      keepUnusedDataFor: 0,
    }),
  }),
});

export const { useGetLocationQuery, useLazyGetLocationQuery } = locationApi;
