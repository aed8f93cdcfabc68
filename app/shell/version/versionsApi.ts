/*
 * Adds the requests for version statuses and feature banners to the wallet manager's API. The
 * platform and, where given, the version travel as headers. Each response then passes a schema
 * that replaces faulty fields by defaults and renames the server's fields, so callers see complete
 * objects or, for banners, `undefined`.
 */
import { $validItems, dispensable, optional } from 'app/core/api/fields';
import { walletManagerApi } from 'app/core/api/walletManagerApi';
import { device } from 'app/platform/device';
import { z } from 'zod';

/** How the server names the app's platforms. */
export const VersionStatusPlatform = { IOS: 'mobile_ios', ANDROID: 'mobile_android' } as const;
export type VersionStatusPlatform =
  (typeof VersionStatusPlatform)[keyof typeof VersionStatusPlatform];

/** The app's version with a leading "v". */
export function getSemverVersion(version = device.appVersion): string {
  // "1.2.3" becomes "v1.2.3", and "v1.2.3" stays as it is, so the prefix is never doubled.
  return version.startsWith('v') ? version : `v${version}`;
}

/**
 * A device that isn't an iOS one counts as Android.
 */
export const getVersionPlatform = (): VersionStatusPlatform =>
  device.isIOS ? VersionStatusPlatform.IOS : VersionStatusPlatform.ANDROID;

/**
 * Falls back to an empty text, so one bad field can't make the object around it invalid.
 */
const text = dispensable(z.string()).transform(value => value ?? '');

const $versionStatus = z.object({
  id: text,
  version: text,
  system: dispensable(z.enum(VersionStatusPlatform)),
  update_mandatory: dispensable(z.boolean()),
});
/**
 * Both levels are dispensable: a body such as `null` or "text", or a `data` of `null`, gives
 * `undefined` instead of an exception.
 */
const $versionAnswer = dispensable(z.object({ data: dispensable($versionStatus) }));

/** Replaces missing and invalid fields by defaults, so that a faulty response can't force an update. */
function transformGetVersionStatus(body: unknown) {
  const status = $versionAnswer.parse(body)?.data;
  // The defaults here are for a missing status as a whole. A status with single bad fields already
  // has empty texts, and its `system` and `update_mandatory` are `undefined`.
  return {
    id: status?.id ?? '',
    version: status?.version ?? '',
    platform: status?.system ?? VersionStatusPlatform.IOS,
    updateMandatory: status?.update_mandatory ?? false,
  };
}

type VersionStatus = ReturnType<typeof transformGetVersionStatus>;

/**
 * A member that isn't an object fails this schema, and `$validItems` then leaves it out of the
 * banner's headlines.
 */
const $headline = z
  .object({ id: text, title: text, description: text, icon_url: text })
  .transform(({ icon_url, ...headline }) => ({ ...headline, iconUrl: icon_url }));

/**
 * An invalid field becomes empty, so that the rest of the banner is still shown. Without a banner, the user wouldn't
 * learn that an update is required.
 */
const $banner = z
  .object({
    id: text,
    title: text,
    description: text,
    banner_url: text,
    cta_label: text,
    redirect_url: text,
    feature_headlines: dispensable($validItems($headline)),
  })
  .transform(({ banner_url, cta_label, redirect_url, feature_headlines = [], ...banner }) => ({
    ...banner,
    bannerUrl: banner_url,
    ctaLabel: cta_label,
    redirectUrl: redirect_url,
    featureHeadlines: feature_headlines,
  }));

export type FeatureBanner = z.output<typeof $banner>;

/**
 * The item's fields stay unchecked at this stage, so that an empty item can still be told from a
 * banner with faulty fields.
 */
const $bannerAnswer = z.object({
  result: optional(z.object({ item: optional(z.record(z.string(), z.unknown())) })),
});

/** Returns the banner in a response, or `undefined` if there is none. */
function getFeatureBanner(body: unknown): FeatureBanner | undefined {
  // `{}` must be sorted out before `$banner` parses it. Since each field has a default, it would
  // otherwise pass as a banner with nothing but empty texts.
  const item = $bannerAnswer.parse(body).result?.item;
  return item && Object.keys(item).length > 0 ? $banner.parse(item) : undefined;
}

interface Platform {
  platform: VersionStatusPlatform;
}

interface AppVersion extends Platform {
  /** Such as "v1.2.3". */
  version: string;
}

/**
 * For a bare `Platform`, `x-app-version` is `undefined`.
 */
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
