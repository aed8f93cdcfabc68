/*
 * Mounts an Explorer for each open tab and the menu overlay after them. Each Explorer decides for
 * itself whether its page is rendered. The tab's id is the key, so a page stays mounted when the
 * order changes.
 */
import { useAppDispatch } from 'app/core/store/hooks';
import { useEffect } from 'react';
import { browserActions } from '../../state/browserSlice';
import { MenuContextOverlay } from '../spotlight/MenuContextOverlay';
import { Explorer } from './Explorer';
import type { PageMotion } from './TabPage';
import { useTabIds } from './useTab';

/** All open tabs, one over the other. */
export function ExplorerProvider(motion: PageMotion) {
  const dispatch = useAppDispatch();
  const tabIds = useTabIds();
  const isEmpty = tabIds.length === 0;
  // Without tabs the sheet's selected page goes back to 0, the open tabs.
  useEffect(() => {
    if (isEmpty) dispatch(browserActions.setTabContentActiveIndex(0));
  }, [isEmpty, dispatch]);
  return (
    <>
      {tabIds.map(tabId => (
        <Explorer key={tabId} tabId={tabId} {...motion} />
      ))}
      <MenuContextOverlay />
    </>
  );
}
