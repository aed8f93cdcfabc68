import { Navigate, rootNavigate } from 'app/core/navigation/rootNavigate';
import type { HomeParams, MainParams, QuestParams } from 'app/core/navigation/routes';
import { z } from 'zod';
import { Browser } from '../Browser';

/** Tabs of the home screen that a page may open. */
const TABS: readonly string[] = [
  'Portfolio',
  'Discovery',
  'Browser',
  'RovudAvevov',
  'Activity',
  'Notifications',
] satisfies (keyof HomeParams)[];

const QUEST_SCREENS: readonly string[] = [
  'RovudAvevovHome',
  'MyQuests',
  'MyRewards',
] satisfies (keyof QuestParams)[];

/** Other screens that a page may open: none changes wallets or takes a secret, or sends or signs by itself. */
const SCREENS: readonly string[] = [
  'QuestDetails',
  'DiscoveryProductDetails',
  'DiscoveryWidgetDetails',
  'DiscoverySearchEngine',
  'BrowserBookmarks',
  'BrowserRecents',
  'Settings',
  'Preferences',
  'NotificationPreferences',
  'TransactionUpdatePreferences',
  'DAppSessions',
  'ManageTokens',
  'ManageNFTs',
  'TokenDetails',
  'NFTDetails',
  'CollectionInfo',
  'ActivityDetails',
  'Deposit',
  'BuyToken',
  'MyQRCode',
  'Dex',
] satisfies (keyof MainParams)[];

/** Screens would crash if one of these parameters weren't text. */
const $text = z.string().optional().catch(undefined);
const $params = z.looseObject({
  title: $text,
  sigId: z.string().catch(''),
  currency: $text,
  tokenSymbol: $text,
  url: $text,
});

const $request = z.object({
  type: z.string().optional(),
  name: z.string().default(''),
  params: $params.catch({ sigId: '' }),
});

/**
 * Opens the screen that a page requests. Returns `false` if pages may not open it. A request of any other type than
 * "mobile_screen" opens nothing, and returns `true`.
 */
export function openCustomScreen(payload: unknown): boolean {
  const { type, name, params } = $request.parse(payload);
  if (type !== 'mobile_screen') return true;
  if (name === 'Browser' && params.url) Browser.show(params.url);
  else if (TABS.includes(name)) Navigate.home({ screen: name, params } as never);
  else if (QUEST_SCREENS.includes(name)) {
    Navigate.home({ screen: 'RovudAvevov', params: { screen: name, params } } as never);
  } else if (SCREENS.includes(name)) rootNavigate('Main', { screen: name, params } as never);
  else return false;
  return true;
}
