import { memo, useEffect } from 'react';
import { BrowserServices } from '../../state/BrowserServices';
import { type PageMotion, TabPage } from './TabPage';
import { useActiveTab, useTabItem } from './useTab';

/** A hidden tab is offloaded after this time without changes. */
const OFFLOAD_AFTER_MS = 120_000;

/**
 * Renders an open tab. If it stays hidden for two minutes, it is offloaded: its web view is removed until the tab is
 * shown again.
 */
export const Explorer = memo(function Explorer({
  tabId,
  ...motion
}: PageMotion & { tabId: string }) {
  const tab = useTabItem(tabId);
  const activeTab = useActiveTab();
  const isActive = activeTab === tabId;
  const isOffloaded = tab?.state === 'offloaded';

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the tab, or of the tab in front, restarts the timer.
  useEffect(() => {
    if (isActive || isOffloaded) return;
    const offload = () => BrowserServices.updateTab({ tabId, state: 'offloaded' });
    const timer = setTimeout(offload, OFFLOAD_AFTER_MS);
    return () => clearTimeout(timer);
  }, [tab, activeTab, isActive, isOffloaded, tabId]);

  return tab && !isOffloaded ? <TabPage tab={tab} isActive={isActive} {...motion} /> : null;
});
