import { ENV } from 'app/core/config/buildConfig';
import { findEarliest } from './siteLists';
import { cleanName } from './siteRecords';
import { LONGEST_ADDRESS } from './uris';

export interface BrowserTab {
  tabId: string;
  /** Milliseconds since the epoch. */
  createdAt: number;
  /** What its web view loads when it is mounted. */
  initialUri?: string | null;
  title?: string | null;
  /** An offloaded tab has no web view until it is shown again. */
  state?: 'active' | 'offloaded';
  /** Whether its page may ask the wallet for something. */
  sessionRequired?: boolean;
  /** Milliseconds since the epoch. */
  latestTimeActive?: number;
}

/** Tabs belong to no account: this counts all of them. */
export const TAB_LIMIT_PER_ACCOUNT = ENV === 'test' ? 5 : 20;

/** Tabs are stored, and pages choose their titles and addresses. */
export function toStoredChanges({ title, initialUri, ...changes }: Partial<BrowserTab>) {
  return {
    ...changes,
    ...(title !== undefined && { title: title && cleanName(title) }),
    ...(initialUri !== undefined && (initialUri ?? '').length <= LONGEST_ADDRESS && { initialUri }),
  };
}

/** The tab that gives way to a new one: never the one that is looked at. */
export const findLeastActiveTab = (
  tabs: readonly BrowserTab[],
  activeTab: string | null,
): BrowserTab | undefined =>
  findEarliest(
    tabs.filter(({ tabId }) => tabId !== activeTab),
    ({ latestTimeActive, createdAt }) => latestTimeActive ?? createdAt,
  );
