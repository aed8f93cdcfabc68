import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import {
  type FeatureBanner,
  getSemverVersion,
  getVersionPlatform,
  versionsApi,
} from './versionsApi';

const { getVersionStatus, getLatestFeatureBanner, getFeatureBanner } = versionsApi.endpoints;
const anew = { forceRefetch: true, subscribe: false };

/** `version` is the installed version. Without a banner, there is nothing to show. */
export interface VersionNews {
  version: string;
  banner?: FeatureBanner;
}

/**
 * If the installed version must be updated, returns the banner of the newest version. Otherwise, the result has no
 * banner. `undefined` if the server doesn't say.
 */
export const getLatestVersionBanner = typedCreateAsyncThunk(
  'getLatestVersionBanner',
  async (_: undefined, { dispatch, rejectWithValue }) => {
    try {
      const version = getSemverVersion();
      const platform = getVersionPlatform();
      const [status, latest] = await Promise.all([
        dispatch(getVersionStatus.initiate({ platform, version }, anew)),
        dispatch(getLatestFeatureBanner.initiate({ platform }, anew)),
      ]);
      if (!status.isSuccess) return undefined;
      if (!status.data.updateMandatory) return { version };
      return latest.isSuccess && latest.data ? { version, banner: latest.data } : undefined;
    } catch (error) {
      Log.error('getLatestVersionBanner', error);
      return rejectWithValue(error);
    }
  },
);

/** Fetches what is new in the installed version. `undefined` if the server has no banner for it. */
export const getCurrentVersionBanner = typedCreateAsyncThunk(
  'getCurrentVersionBanner',
  async (_: undefined, { dispatch, rejectWithValue }) => {
    try {
      const version = getSemverVersion();
      const platform = getVersionPlatform();
      const { isSuccess, data } = await dispatch(
        getFeatureBanner.initiate({ platform, version }, anew),
      );
      return isSuccess && data ? { version, banner: data } : undefined;
    } catch (error) {
      Log.error('getCurrentVersionBanner', error);
      return rejectWithValue(error);
    }
  },
);
