import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { versionsApi } from 'app/shell/version/versionsApi';
import { getSemverVersion, getVersionPlatform } from './versionsApi';

const { getVersionStatus, getLatestFeatureBanner, getFeatureBanner } = versionsApi.endpoints;
const anew = { forceRefetch: true, subscribe: false };

/** What the newest version brings, when the installed one must be updated; `version` is the latter. */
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
      const isMandatory = status.isSuccess && status.data.updateMandatory;
      return isMandatory && latest.isSuccess && latest.data
        ? { version, banner: latest.data }
        : undefined;
    } catch (error) {
      Log.error('getLatestVersionBanner', error);
      return rejectWithValue(error);
    }
  },
);

/** What the installed version brings. */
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
