import { OpenPages } from '../tabs/OpenPages';
import { useActiveTab } from '../tabs/useTab';

/** The browser's home, where no tab is in front. */
export function BrowserSections() {
  return useActiveTab() === null ? <OpenPages /> : null;
}
