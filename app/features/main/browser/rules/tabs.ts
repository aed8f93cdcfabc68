import { ENV } from 'app/core/config/buildConfig';
import { findEarliest } from './siteLists';
import { cleanName } from './siteRecords';
import { LONGEST_ADDRESS } from './uris';

export interface BrowserTab {
  tabId: string;
  /** Milliseconds since the epoch. */
  createdAt: number;
  /** The URL that the tab's web view loads when it is mounted. */
  initialUri?: string | null;
  title?: string | null;
  /** An offloaded tab has no web view until it is shown again. */
  state?: 'active' | 'offloaded';
  /** Stored, but without effect: the page of every tab may send requests to the wallet. */
  sessionRequired?: boolean;
  /** Milliseconds since the epoch. */
  latestTimeActive?: number;
}

/** The limit for all tabs together: tabs don't belong to accounts. */
export const TAB_LIMIT_PER_ACCOUNT = ENV === 'test' ? 5 : 20;

/** Shortens titles, and drops URLs that are too long: pages choose both, and tabs are stored. */
export function toStoredChanges({ title, initialUri, ...changes }: Partial<BrowserTab>) {
  return {
    ...changes,
    ...(title !== undefined && { title: title && cleanName(title) }),
    ...(initialUri !== undefined && (initialUri ?? '').length <= LONGEST_ADDRESS && { initialUri }),
  };
}

/** The tab that a new one replaces: the least recently active one, but never the one in front. */
export const findLeastActiveTab = (
  tabs: readonly BrowserTab[],
  activeTab: string | null,
): BrowserTab | undefined =>
  findEarliest(
    tabs.filter(({ tabId }) => tabId !== activeTab),
    ({ latestTimeActive, createdAt }) => latestTimeActive ?? createdAt,
  );
