/*
 * Two tables map the request types of web pages to handlers: one looks up data, the other performs
 * an action and reports whether it was done. `getCustomData` and `execCustomAction` parse the
 * payload, pick the handler by its type and turn a thrown error into `undefined` or `false`. Each
 * handler parses its own parameters, and those that depend on an account read the current one from
 * the store when they run.
 */
import { optional } from 'app/core/api/fields';
import { $verifiedLevel } from 'app/core/api/verifiedLevel';
import { safeOpenUrl } from 'app/core/links/openLinks';
import { store } from 'app/core/store/access';
import {
  type TrackingActionType,
  type TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { share } from 'app/platform/share';
import { CustomDataType, ExecutableActionType, OAuth2ResultType } from 'kits/dapp';
import { z } from 'zod';
import { standardizedUri } from '../../rules/uris';
import { Browser } from '../Browser';
import { selectDiscoveryProductDetails, updateProductDetails } from '../discoverySlice';
import { addToCalendar } from './addToCalendar';
import { triggerOAuth2 } from './triggerOAuth2';

// Serves the requests of Kestrel's own pages. Parameters that are missing or invalid become empty texts, so they cause
// no errors.

const text = z.string().catch('');
/**
 * The loose object keeps unknown keys, which the handlers need for their own parsing. A payload
 * that is no object at all still fails here.
 */
const $payload = z.object({ type: text, params: z.looseObject({}).catch({}) });

type Work = (params: object) => unknown;

const getAccount = () => store.getState().auth.currentAccount;

const DATA: { [type: string]: Work | undefined } = {
  [CustomDataType.MOBILE_BOOKMARK](params) {
    // Stored ids went through the same function in `$site`; without it here, the comparison below
    // could miss a bookmark that is written differently.
    const id = standardizedUri(z.object({ id: text }).parse(params).id);
    const { entities } = store.getState().browser.bookmarks;
    return entities[getAccount()?.address ?? '']?.data.find(site => site.id === id);
  },
  [CustomDataType.MOBILE_SKIP_PRODUCT_DETAILS](params) {
    const { id } = z.object({ id: text }).parse(params);
    const account = getAccount();
    // Without an account there is no stored choice, so the details are not skipped.
    if (!account) return false;
    const { productDetails } = store.getState().discovery;
    const product = { id, address: account.address };
    return selectDiscoveryProductDetails(productDetails, product)?.skipNextTime ?? false;
  },
  async [CustomDataType.MOBILE_OAUTH2_RESULT](params) {
    const { platform, url } = z.object({ platform: text, url: text }).parse(params);
    // Checked before `triggerOAuth2`, whose first step would cancel a sign-in that is still in
    // progress.
    if (!platform) return undefined;
    const outcome = await triggerOAuth2(platform);
    // The page gets the outcome only after the URL has been opened. If opening throws,
    // `getCustomData` answers `undefined` instead.
    if (outcome.type === OAuth2ResultType.SUCCESS && url) await safeOpenUrl(url);
    return outcome;
  },
};

/** Whether this request waits for a sign-in in the system's browser. */
export const isSignIn = (payload: unknown): boolean =>
  $payload.safeParse(payload).data?.type === CustomDataType.MOBILE_OAUTH2_RESULT;

/** Returns the data that a page requests. `undefined` if its type is unknown or something fails. */
export async function getCustomData(payload: unknown): Promise<unknown> {
  try {
    const { type, params } = $payload.parse(payload);
    // `hasOwn` keeps inherited names such as `constructor` from being called. The `await` must
    // stay inside the `try`, or a rejected handler would escape the `catch`.
    return Object.hasOwn(DATA, type) ? await DATA[type]?.(params) : undefined;
  } catch (error) {
    Log.error('getCustomData', error);
    return undefined;
  }
}

/**
 * Shared by adding, removing and history, so that all three derive the id in the same way. An
 * invalid `verifiedLevel` is dropped without losing the site.
 */
const $site = z
  .object({
    id: text,
    url: text,
    title: text,
    icon: text,
    verifiedLevel: optional($verifiedLevel).catch(undefined),
  })
  .transform(({ id, url, title, icon, verifiedLevel }) => ({
    source: 'discovery' as const,
    id: standardizedUri(id),
    url,
    name: title,
    logoUrl: icon,
    verifiedLevel,
  }));

const ACTIONS: { [type: string]: ((params: object) => boolean | Promise<boolean>) | undefined } = {
  [ExecutableActionType.MOBILE_ADD_BOOKMARK](params) {
    Browser.mark($site.parse(params));
    return true;
  },
  [ExecutableActionType.MOBILE_REMOVE_BOOKMARK](params) {
    Browser.unmark($site.parse(params).id);
    return true;
  },
  async [ExecutableActionType.MOBILE_SHARE](params) {
    const { url } = z.object({ url: text }).parse(params);
    if (url) await share.sendText(url);
    // Reached only once sharing has ended; if it throws, `execCustomAction` returns `false`.
    return url !== '';
  },
  [ExecutableActionType.MOBILE_ADD_TO_HISTORY](params) {
    // The visit time comes from the device's clock and not from the page.
    Browser.addToHistory({ ...$site.parse(params), latestVisitTime: Date.now() });
    return true;
  },
  [ExecutableActionType.SEND_TRACKING_EVENT](params) {
    const { type, category, content, properties } = $trackedEvent.parse(params);
    if (!type || !category || !content) return false;
    trackingManager.sendEvent(type as TrackingActionType, category as TrackingCategory, content, {
      action_properties: properties,
    });
    return true;
  },
  [ExecutableActionType.MOBILE_SET_SKIP_PRODUCT_DETAILS](params) {
    // A `skip` that is missing or no boolean counts as `false`, so such a request turns an earlier
    // choice off.
    const { id, skip } = z.object({ id: text, skip: z.boolean().catch(false) }).parse(params);
    const account = getAccount();
    if (!account) return false;
    store.dispatch(updateProductDetails({ id, address: account.address, skipNextTime: skip }));
    return true;
  },
  [ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR]: addToCalendar,
};

/** Does what a page asks for. Returns whether it was done. */
export async function execCustomAction(payload: unknown): Promise<boolean> {
  try {
    const { type, params } = $payload.parse(payload);
    return Object.hasOwn(ACTIONS, type) ? ((await ACTIONS[type]?.(params)) ?? false) : false;
  } catch (error) {
    Log.error('execCustomAction', error);
    return false;
  }
}

/**
 * Handlers run after the module has loaded, so they may use this constant although it stands below
 * them. One value that isn't JSON replaces all properties with an empty object, but the event is
 * still sent.
 */
const $trackedEvent = z.object({
  type: text,
  category: text,
  content: text,
  properties: z.record(z.string(), z.json()).catch({}),
});
