import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { randomUUID } from 'app/platform/random/randomUUID';
import { waitAtMost } from 'kits/waitAtMost';
import type { SiteReport } from '../rules/siteRecords';
import { type BrowserTab, TAB_LIMIT_PER_ACCOUNT } from '../rules/tabs';
import { isPageAddress, standardizedUri } from '../rules/uris';
import { browserActions, browserSelectors } from './browserSlice';
import { clearTabRegistries, tabHandleRegistry } from './tabRegistries';
import { type ScreenShotOptions, takeScreenShot } from './takeScreenShot';

type NewTabOptions = Pick<BrowserTab, 'state' | 'sessionRequired'>;

const PICTURE_AT_MOST_MS = 1000;

/** Whether a tab may open this URL. Shows a warning if not. */
function checkPageAddress(url: string): boolean {
  const isRight = isPageAddress(url);
  if (!isRight) Toast.arise({ content: appLabels.browser.invalidUrl, intent: 'warning' });
  return isRight;
}

const getBrowser = () => store.getState().browser;

function addTab(
  initialUri: string,
  { state = 'active', sessionRequired = true }: NewTabOptions = {},
): string {
  const tab = { tabId: randomUUID(), createdAt: Date.now(), initialUri, state, sessionRequired };
  const isFull = getBrowser().tabList.ids.length >= TAB_LIMIT_PER_ACCOUNT;
  const { createTab, replaceOldestTabAndMoveToFirst } = browserActions;
  store.dispatch(isFull ? replaceOldestTabAndMoveToFirst(tab) : createTab(tab));
  return tab.tabId;
}

/** Controls one tab for an account. The static methods control the whole browser. */
export class BrowserServices {
  readonly id: string;
  readonly #account: string;

  constructor(account: string, tabId: string) {
    this.#account = account;
    this.id = tabId;
  }

  maximize = () => BrowserServices.maximize(this.id);
  close = () => BrowserServices.close(this.id);

  /** Loads a URL in the tab. A tab without a web view opens it when it is next shown. */
  navigate(url: string): void {
    if (!checkPageAddress(url)) return;
    const page = this.#getPage();
    if (page) page.load(url);
    else this.open(url);
  }

  open(initialUri: string): void {
    BrowserServices.updateTab({ tabId: this.id, initialUri, latestTimeActive: Date.now() });
  }

  back = () => this.#getPage()?.goBack();
  forward = () => this.#getPage()?.goForward();
  terminate = () => this.#getPage()?.stopLoading();
  reload = () => this.#getPage()?.reload();

  upsertHistory(data: SiteReport): void {
    store.dispatch(browserActions.upsertAccountHistory({ account: this.#account, data }));
  }

  updateHistory(data: SiteReport): void {
    store.dispatch(browserActions.updateAccountHistory({ account: this.#account, data }));
  }

  takeScreenShot = (options?: ScreenShotOptions) => takeScreenShot(this.id, options);

  #getPage = () => tabHandleRegistry.get(this.id);

  static takeScreenShot = takeScreenShot;

  static activeTab = (): string | null => getBrowser().activeTab;

  static updateTab({ tabId, ...changes }: Partial<BrowserTab> & { tabId: string }): void {
    store.dispatch(browserActions.updateTab({ id: tabId, changes }));
  }

  /** Shows a tab. An offloaded tab loads its page again. */
  static maximize(tabId: string): void {
    if (getBrowser().activeTab === tabId) return;
    BrowserServices.updateTab({ tabId, state: 'active', latestTimeActive: Date.now() });
    store.dispatch(browserActions.setActiveTab(tabId));
  }

  /**
   * Shows a tab, or the browser's home for `null`. The home appears only after a screenshot of the tab that is left, or
   * after a second.
   */
  static async setActiveTab(tabId: string | null): Promise<void> {
    const { activeTab } = getBrowser();
    if (tabId === null && activeTab) {
      const picture = takeScreenShot(activeTab, { mandatory: true });
      await waitAtMost(PICTURE_AT_MOST_MS, picture);
      // Another tab may have been opened meanwhile.
      if (getBrowser().activeTab !== activeTab) return;
    }
    store.dispatch(browserActions.setActiveTab(tabId));
  }

  static backToHome(): void {
    void BrowserServices.setActiveTab(null);
  }

  /**
   * Opens a URL in a new tab and shows it. With `reactiveIfExist`, a tab that already has this URL is shown instead.
   */
  static openInNewTab(
    url: string,
    { reactiveIfExist, ...options }: NewTabOptions & { reactiveIfExist?: boolean } = {},
  ): void {
    if (!checkPageAddress(url)) return;
    const tabs = reactiveIfExist ? browserSelectors.tab.selectAll(getBrowser().tabList) : [];
    const isThere = ({ initialUri }: BrowserTab) =>
      !!initialUri && standardizedUri(initialUri) === standardizedUri(url);
    const tab = tabs.find(isThere);
    if (tab) BrowserServices.maximize(tab.tabId);
    else store.dispatch(browserActions.setActiveTab(addTab(url, options)));
  }

  /** Opens a URL in a new tab that isn't shown. Its page loads once the tab is shown. */
  static openInBackgroundTab(url: string, options?: NewTabOptions): void {
    if (isPageAddress(url)) addTab(url, options);
  }

  static close(tabId: string): void {
    store.dispatch(browserActions.removeTab(tabId));
    clearTabRegistries(tabId);
  }

  static clearAllTabs(): void {
    for (const tabId of getBrowser().tabList.ids) clearTabRegistries(tabId);
    store.dispatch(browserActions.clearTabs());
  }

  static addOrUpdateMetadata(site: SiteReport): void {
    store.dispatch(browserActions.updateMetadata(site));
  }

  /** Stores the text that is being typed into the address bar. The suggestions depend on it. */
  static googleQuery(text: string | null): void {
    store.dispatch(browserActions.setSearchingValue(text));
  }
}
