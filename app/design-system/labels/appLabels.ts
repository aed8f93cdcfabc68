import { formatString } from './formatString';
import { activeNetworks } from './sections/activeNetworks';
import { activity } from './sections/activity';
import { addChainModal } from './sections/addChainModal';
import { addEditCustomRpc } from './sections/addEditCustomRpc';
import { backupWalletBTS } from './sections/backupWalletBTS';
import { buttons } from './sections/buttons';
import { chainsNotEnabledModal } from './sections/chainsNotEnabledModal';
import { cloudBackup } from './sections/cloudBackup';
import { cloudBackupList } from './sections/cloudBackupList';
import { common } from './sections/common';
import { confirmBackup } from './sections/confirmBackup';
import { connectedDApps } from './sections/connectedDApps';
import { customRpc } from './sections/customRpc';
import { deleteAccount } from './sections/deleteAccount';
import { deleteWalletWithoutBackup } from './sections/deleteWalletWithoutBackup';
import { developerSettings } from './sections/developerSettings';
import { dialog } from './sections/dialog';
import { discoverAddresses } from './sections/discoverAddresses';
import { enterAmount } from './sections/enterAmount';
import { enterRecoveryPassword } from './sections/enterRecoveryPassword';
import { enterSeed } from './sections/enterSeed';
import { generalIntroduction } from './sections/generalIntroduction';
import { importAddress } from './sections/importAddress';
import { importPrivateKey } from './sections/importPrivateKey';
import { importWallet } from './sections/importWallet';
import { login } from './sections/login';
import { manageTokens } from './sections/manageTokens';
import { manageWallet } from './sections/manageWallet';
import { notificationPreferences } from './sections/notificationPreferences';
import { previewTransaction } from './sections/previewTransaction';
import { prompt } from './sections/prompt';
import { receiveScreen } from './sections/receiveScreen';
import { register } from './sections/register';
import { resetWallet } from './sections/resetWallet';
import { security } from './sections/security';
import { selectNetworkModal } from './sections/selectNetworkModal';
import { selectRecipient } from './sections/selectRecipient';
import { selectToken } from './sections/selectToken';
import { setupCompleted } from './sections/setupCompleted';
import { setupRecoveryPassword } from './sections/setupRecoveryPassword';
import { setupSecurity } from './sections/setupSecurity';
import { switchChainModal } from './sections/switchChainModal';
import { times } from './sections/times';
import { transactionUpdatePreferences } from './sections/transactionUpdatePreferences';
import { unlock } from './sections/unlock';
import { validate } from './sections/validate';
import { viewPassword } from './sections/viewPassword';
import { webView } from './sections/webView';
import { welcome } from './sections/welcome';

/** The app's fixed texts by screen or feature. Each screen brings its section along. */
const appLabels = {
  formatString,
  common,
  dialog,
  welcome,
  setupRecoveryPassword,
  enterRecoveryPassword,
  importWallet,
  enterSeed,
  discoverAddresses,
  importPrivateKey,
  importAddress,
  backupWalletBTS,
  confirmBackup,
  unlock,
  selectToken,
  selectRecipient,
  enterAmount,
  previewTransaction,
  receiveScreen,
  activity,
  buttons,
  manageWallet,
  deleteAccount,
  manageTokens,
  security,
  resetWallet,
  deleteWalletWithoutBackup,
  prompt,
  validate,
  cloudBackup,
  times,
  addChainModal,
  switchChainModal,
  connectedDApps,
  viewPassword,
  chainsNotEnabledModal,
  notificationPreferences,
  transactionUpdatePreferences,
  developerSettings,
  customRpc,
  addEditCustomRpc,
  cloudBackupList,
  selectNetworkModal,
  activeNetworks,
  webView,
  generalIntroduction,
  register,
  login,
  setupSecurity,
  setupCompleted,
};

export const commonLabel = appLabels.common;
export default appLabels;
