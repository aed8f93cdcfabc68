import { PendingActionModals } from './PendingActionModals';
import { BackToDAppModal } from './peers/BackToDAppModal';
import { ChainsNotEnabledModal } from './peers/ChainsNotEnabledModal';

/** What dApps ask, and what becomes of it. */
export const DappSheets = () => (
  <>
    <PendingActionModals />
    <BackToDAppModal />
    <ChainsNotEnabledModal />
  </>
);
