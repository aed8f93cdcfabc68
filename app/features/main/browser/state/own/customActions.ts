/*
 * Answers requests of web pages through two tables of handlers, one for data and one for actions.
 * The entry points `getCustomData` and `execCustomAction` read type and parameters, call the
 * matching handler and log whatever it throws, so a page gets `undefined` or `false` instead of an
 * error. Bookmarks, history, tracking and skip choices are passed on directly. A calendar event
 * takes a longer way: it is validated, the user is asked, the permission is requested, and only
 * then is it added, with a toast that tells the user how it ended.
 */
import { $webUrl, optional } from 'app/core/api/fields';
import { $verifiedLevel } from 'app/core/api/verifiedLevel';
import { safeOpenUrl } from 'app/core/links/openLinks';
import { safeRequestPermissions } from 'app/core/permissions/safeRequestPermissions';
import { store } from 'app/core/store/access';
import {
  type TrackingActionType,
  type TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { alert } from 'app/platform/alert';
import { calendar } from 'app/platform/calendar';
import type { CalendarEvent } from 'app/platform/calendar/types';
import { share } from 'app/platform/share';
import { CustomDataType, ExecutableActionType, OAuth2ResultType } from 'kits/dapp';
import { z } from 'zod';
import { standardizedUri } from '../../rules/uris';
import { Browser } from '../Browser';
import { selectDiscoveryProductDetails, updateProductDetails } from '../discoverySlice';
import { triggerOAuth2 } from './triggerOAuth2';

const texts = appLabels.ownPages;

// What the maker's pages ask for. They write what they like into it: nothing that is missing fails.

const text = z.string().catch('');
/**
 * A missing type becomes an empty text and missing parameters an empty object. Unknown keys are
 * kept, because each handler parses the ones it needs later.
 */
const $payload = z.object({ type: text, params: z.looseObject({}).catch({}) });

type Work = (params: object) => unknown;

/**
 * Called anew in each handler, so a request is served for the account that is current at that
 * moment.
 */
const getAccount = () => store.getState().auth.currentAccount;

const DATA: { [type: string]: Work | undefined } = {
  [CustomDataType.MOBILE_BOOKMARK](params) {
    // `$site` standardizes ids before they are stored, so the id to look for needs the same
    // treatment.
    const id = standardizedUri(z.object({ id: text }).parse(params).id);
    const { entities } = store.getState().browser.bookmarks;
    // The optional access covers an account that has no entry yet; the page then gets `undefined`.
    return entities[getAccount()?.address ?? '']?.data.find(site => site.id === id);
  },
  [CustomDataType.MOBILE_SKIP_PRODUCT_DETAILS](params) {
    const { id } = z.object({ id: text }).parse(params);
    const account = getAccount();
    if (!account) return false;
    const { productDetails } = store.getState().discovery;
    const product = { id, address: account.address };
    // A product without a stored choice gives `false`, the same answer as without an account.
    return selectDiscoveryProductDetails(productDetails, product)?.skipNextTime ?? false;
  },
  async [CustomDataType.MOBILE_OAUTH2_RESULT](params) {
    const { platform, url } = z.object({ platform: text, url: text }).parse(params);
    if (!platform) return undefined;
    const outcome = await triggerOAuth2(platform);
    // The URL is opened only after a successful sign-in. A failed or canceled outcome goes back to
    // the page without opening anything.
    if (outcome.type === OAuth2ResultType.SUCCESS && url) await safeOpenUrl(url);
    return outcome;
  },
};

/** Gives what a page wants to know, or nothing. */
export async function getCustomData(payload: unknown): Promise<unknown> {
  try {
    const { type, params } = $payload.parse(payload);
    // Only the table's own keys count, since the type is text from a page and could name something
    // that objects inherit. Awaiting here lets the `catch` see rejected promises too.
    return Object.hasOwn(DATA, type) ? await DATA[type]?.(params) : undefined;
  } catch (error) {
    Log.error('getCustomData', error);
    return undefined;
  }
}

/**
 * Turns a page's description of a site into a bookmark: `title` becomes `name` and `icon` becomes
 * `logoUrl`. An unreadable `verifiedLevel` is left out and doesn't fail the request.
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
    // Only the id matters here; the other fields may be missing, as the schema fills them with
    // empty texts.
    Browser.unmark($site.parse(params).id);
    return true;
  },
  async [ExecutableActionType.MOBILE_SHARE](params) {
    const { url } = z.object({ url: text }).parse(params);
    if (url) await share.sendText(url);
    // Without a URL nothing was shared, which the page learns from `false`.
    return url !== '';
  },
  [ExecutableActionType.MOBILE_ADD_TO_HISTORY](params) {
    Browser.addToHistory({ ...$site.parse(params), latestVisitTime: Date.now() });
    return true;
  },
  [ExecutableActionType.SEND_TRACKING_EVENT](params) {
    const { type, category, content, properties } = $trackedEvent.parse(params);
    // All three texts are required, while invalid properties merely become an empty object.
    if (!type || !category || !content) return false;
    trackingManager.sendEvent(type as TrackingActionType, category as TrackingCategory, content, {
      action_properties: properties,
    });
    return true;
  },
  [ExecutableActionType.MOBILE_SET_SKIP_PRODUCT_DETAILS](params) {
    const { id, skip } = z.object({ id: text, skip: z.boolean().catch(false) }).parse(params);
    const account = getAccount();
    if (!account) return false;
    // The choice is stored for the pair of product and address, so other accounts keep their own.
    store.dispatch(updateProductDetails({ id, address: account.address, skipNextTime: skip }));
    return true;
  },
  async [ExecutableActionType.MOBILE_ADD_EVENT_CALENDAR](params) {
    // `safeParse` makes an invalid event a plain refusal that logs no error. The user is asked
    // before the permission is requested, so declining the event never leads to a permission
    // request.
    const event = $event.safeParse(params).data;
    if (!event || !(await askToAdd())) return false;
    return addEventToCalendar(event);
  },
};

/** Does what a page wants done. Says whether it is. */
export async function execCustomAction(payload: unknown): Promise<boolean> {
  try {
    const { type, params } = $payload.parse(payload);
    // The outer `false` is for unknown types; the inner one satisfies the table's type, which
    // allows an entry to be `undefined`.
    return Object.hasOwn(ACTIONS, type) ? ((await ACTIONS[type]?.(params)) ?? false) : false;
  } catch (error) {
    Log.error('execCustomAction', error);
    return false;
  }
}

const $trackedEvent = z.object({
  type: text,
  category: text,
  content: text,
  properties: z.record(z.string(), z.json()).catch({}),
});

/** A moment that was counted in other units than milliseconds is in no calendar. */
const $date = z
  .union([z.string(), z.number()])
  .pipe(z.coerce.date<string | number>().min(new Date(0)).max(new Date('9999-12-30')));
const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/**
 * Only the start is required: a missing title becomes empty, and without an end the event lasts an
 * hour, so a start at 9:00 gives an end at 10:00. An end that is present but invalid refuses the
 * event. Alarms become whole minutes before the start: the number -30 gives 30, the moment 8:55
 * gives 5, and the moment 9:10 gives 0, because an alarm after the start is moved to it.
 */
const $event: z.ZodType<CalendarEvent> = z
  .object({
    title: text,
    startDate: $date,
    endDate: $date.optional(),
    allDay: optional(z.boolean()),
    notes: optional(z.string()),
    location: optional(z.string()),
    url: optional($webUrl),
    recurrenceRule: optional(
      z.object({
        frequency: z.enum(['daily', 'weekly', 'monthly', 'yearly']),
        occurrence: optional(z.int().positive()),
      }),
    ),
    alarms: optional(z.array(z.object({ date: z.union([z.number(), $date]) }))),
  })
  .transform(({ recurrenceRule, alarms = [], endDate, ...event }) => ({
    ...event,
    endDate: endDate ?? new Date(event.startDate.getTime() + HOUR_MS),
    recurrence: recurrenceRule,
    // Pages write minutes with either sign, or a moment.
    alarms: alarms.map(({ date }) =>
      typeof date === 'number'
        ? Math.round(Math.abs(date))
        : Math.max(0, Math.round((event.startDate.getTime() - date.getTime()) / MINUTE_MS)),
    ),
  }));

const askToAdd = (): Promise<boolean> =>
  new Promise(resolve =>
    alert({
      title: texts.calendar.question,
      buttons: [
        { text: commonLabel.cancel, style: 'cancel', onPress: () => resolve(false) },
        { text: commonLabel.add, onPress: () => resolve(true) },
      ],
    }),
  );

async function addEventToCalendar(event: CalendarEvent): Promise<boolean> {
  const statuses = await safeRequestPermissions(calendar.permission);
  // No answer at all counts as a refusal, like any status other than `granted`.
  if (statuses?.[calendar.permission.name] !== 'granted') {
    Toast.arise({ content: texts.calendar.refused, intent: 'warning' });
    return false;
  }
  try {
    // Errors are caught here and not left to `execCustomAction`, which would only log them and
    // tell the user nothing. The success toast has to wait for this call to finish.
    await calendar.add(event);
  } catch (error) {
    Log.error('addEventToCalendar', error);
    Toast.arise({ content: texts.calendar.failed, intent: 'danger' });
    return false;
  }
  Toast.arise({ content: texts.calendar.added, intent: 'success' });
  return true;
}
