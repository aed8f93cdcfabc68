import { PendingActionModals } from './PendingActionModals';
import { BackToDAppModal } from './peers/BackToDAppModal';
import { ChainsNotEnabledModal } from './peers/ChainsNotEnabledModal';

/** The sheets for the requests of dApps, and for their outcome. */
export const DappSheets = () => (
  <>
    <PendingActionModals />
    <BackToDAppModal />
    <ChainsNotEnabledModal />
  </>
);
