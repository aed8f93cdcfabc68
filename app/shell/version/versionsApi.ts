import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { z } from 'zod';
import { VersionStatusPlatform } from './appVersion';

const text = z.string().default('');

const $versionStatus = z
  .object({
    id: text.catch(''),
    version: text.catch(''),
    system: z.enum(VersionStatusPlatform).default('mobile_ios').catch('mobile_ios'),
    update_mandatory: z.boolean().default(false).catch(false),
  })
  .transform(({ id, version, system, update_mandatory }) => ({
    id,
    version,
    platform: system,
    updateMandatory: update_mandatory,
  }));

export type VersionStatus = z.output<typeof $versionStatus>;

const $versionAnswer = z.object({ data: $versionStatus.catch($versionStatus.parse({})) });

/** Never throws: an unreadable answer must not force anybody to update. */
export function transformGetVersionStatus(body: unknown): VersionStatus {
  return $versionAnswer.safeParse(body).data?.data ?? $versionStatus.parse({});
}

const $headline = z
  .object({ id: text, title: text, description: text, icon_url: text })
  .transform(({ icon_url, ...headline }) => ({ ...headline, iconUrl: icon_url }));

const $banner = z
  .object({
    id: text,
    title: text,
    description: text,
    banner_url: text,
    cta_label: text,
    redirect_url: text,
    feature_headlines: z.array($headline).default([]),
  })
  .transform(({ banner_url, cta_label, redirect_url, feature_headlines, ...banner }) => ({
    ...banner,
    bannerUrl: banner_url,
    ctaLabel: cta_label,
    redirectUrl: redirect_url,
    featureHeadlines: feature_headlines,
  }));

export type FeatureBanner = z.output<typeof $banner>;

const $bannerAnswer = z.object({
  result: z.object({ item: z.record(z.string(), z.unknown()).nullish() }).nullish(),
});

/** What is new in a version, if the server tells anything. */
export function getFeatureBanner(body: unknown): FeatureBanner | undefined {
  const item = $bannerAnswer.parse(body).result?.item;
  return item && Object.keys(item).length > 0 ? $banner.parse(item) : undefined;
}

interface Platform {
  platform: VersionStatusPlatform;
}

interface AppVersion extends Platform {
  /** With its leading "v". */
  version: string;
}

const toHeaders = ({ platform, version }: Platform & Partial<AppVersion>) => ({
  'x-platform': platform,
  'x-app-version': version,
});

export const versionsApi = walletManagerApi.injectEndpoints({
  endpoints: build => ({
    getVersionStatus: build.query<VersionStatus, AppVersion>({
      query: app => ({ url: '/manager/v3/public/app-versions', headers: toHeaders(app) }),
      transformResponse: transformGetVersionStatus,
    }),
    getLatestVersionStatus: build.query<VersionStatus, Platform>({
      query: app => ({ url: '/manager/v3/public/app-versions/latest', headers: toHeaders(app) }),
      transformResponse: transformGetVersionStatus,
    }),
    getFeatureBanner: build.query<FeatureBanner | undefined, AppVersion>({
      query: app => ({ url: '/discovery-center/public/feature-banners', headers: toHeaders(app) }),
      transformResponse: getFeatureBanner,
    }),
    getLatestFeatureBanner: build.query<FeatureBanner | undefined, Platform>({
      query: app => ({
        url: '/discovery-center/public/feature-banners/latest',
        headers: toHeaders(app),
      }),
      transformResponse: getFeatureBanner,
    }),
  }),
});

export const { useGetVersionStatusQuery } = versionsApi;
