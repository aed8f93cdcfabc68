import { walletManagerApi } from 'app/core/api/walletManagerApi';
import type { VersionStatusPlatform } from 'app/shell/version/appVersion';
import {
  type FeatureBanner,
  getFeatureBanner,
  transformGetVersionStatus,
  type VersionStatus,
} from './versions';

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
