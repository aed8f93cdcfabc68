import { useAppSelector } from 'app/core/store/hooks';
import { LittleExplorerSheet } from './LittleExplorerSheet';

/** The little browser, while it has a page to show. */
export function LittleExplorerContainer() {
  const request = useAppSelector(state => state.browser.littleBrowser);
  return request && <LittleExplorerSheet {...request} />;
}
