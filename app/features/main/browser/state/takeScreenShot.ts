import { store } from 'app/core/store/access';
import { viewShot } from 'app/platform/viewShot';
import { browserActions, browserSelectors } from './browserSlice';
import { viewShotRegistry } from './tabRegistries';

export interface ScreenShotOptions {
  /** Takes a new screenshot in any case. */
  mandatory?: boolean;
  /** How far the page is scrolled down now, in points. */
  latestOffset?: number;
}

const SCROLLED_ON = 50;

/**
 * Returns the URL of a tab's screenshot, by default of the tab in front. The last screenshot is reused until the page
 * has scrolled down by another 50 points.
 */
export async function takeScreenShot(
  tabId = '',
  { mandatory = false, latestOffset }: ScreenShotOptions = {},
): Promise<string | undefined> {
  const { app, browser } = store.getState();
  const id = tabId || browser.activeTab || '';
  const view = viewShotRegistry.get(id);
  if (!view) return undefined;

  const last = browserSelectors.screenshot.selectById(browser.screenShoot, id);
  const isScrolledOn =
    latestOffset !== undefined && latestOffset >= (last?.offset ?? 0) + SCROLLED_ON;
  if (last && !mandatory && !isScrolledOn) return last.source;

  try {
    const source = await viewShot.capture(view, (app.windowDimensions.width - 40) / 2);
    store.dispatch(browserActions.addScreenShoot({ tabId: id, source, offset: latestOffset }));
    return source;
  } catch {
    // The tab sheet shows an icon for tabs without a screenshot.
    return undefined;
  }
}
