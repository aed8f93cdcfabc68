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

/**
 * The app's fixed texts by screen or feature. Each screen brings its section along; a section is
 * loaded when it is first read.
 */
const appLabels = {
  get formatString() {
    return formatString;
  },
  get common() {
    return common;
  },
  get dialog() {
    return dialog;
  },
  get welcome() {
    return welcome;
  },
  get setupRecoveryPassword() {
    return setupRecoveryPassword;
  },
  get enterRecoveryPassword() {
    return enterRecoveryPassword;
  },
  get importWallet() {
    return importWallet;
  },
  get enterSeed() {
    return enterSeed;
  },
  get discoverAddresses() {
    return discoverAddresses;
  },
  get importPrivateKey() {
    return importPrivateKey;
  },
  get importAddress() {
    return importAddress;
  },
  get backupWalletBTS() {
    return backupWalletBTS;
  },
  get confirmBackup() {
    return confirmBackup;
  },
  get unlock() {
    return unlock;
  },
  get selectToken() {
    return selectToken;
  },
  get selectRecipient() {
    return selectRecipient;
  },
  get enterAmount() {
    return enterAmount;
  },
  get previewTransaction() {
    return previewTransaction;
  },
  get receiveScreen() {
    return receiveScreen;
  },
  get activity() {
    return activity;
  },
  get buttons() {
    return buttons;
  },
  get manageWallet() {
    return manageWallet;
  },
  get deleteAccount() {
    return deleteAccount;
  },
  get manageTokens() {
    return manageTokens;
  },
  get security() {
    return security;
  },
  get resetWallet() {
    return resetWallet;
  },
  get deleteWalletWithoutBackup() {
    return deleteWalletWithoutBackup;
  },
  get prompt() {
    return prompt;
  },
  get validate() {
    return validate;
  },
  get cloudBackup() {
    return cloudBackup;
  },
  get times() {
    return times;
  },
  get addChainModal() {
    return addChainModal;
  },
  get switchChainModal() {
    return switchChainModal;
  },
  get connectedDApps() {
    return connectedDApps;
  },
  get viewPassword() {
    return viewPassword;
  },
  get chainsNotEnabledModal() {
    return chainsNotEnabledModal;
  },
  get notificationPreferences() {
    return notificationPreferences;
  },
  get transactionUpdatePreferences() {
    return transactionUpdatePreferences;
  },
  get developerSettings() {
    return developerSettings;
  },
  get customRpc() {
    return customRpc;
  },
  get addEditCustomRpc() {
    return addEditCustomRpc;
  },
  get cloudBackupList() {
    return cloudBackupList;
  },
  get selectNetworkModal() {
    return selectNetworkModal;
  },
  get activeNetworks() {
    return activeNetworks;
  },
  get webView() {
    return webView;
  },
  get generalIntroduction() {
    return generalIntroduction;
  },
  get register() {
    return register;
  },
  get login() {
    return login;
  },
  get setupSecurity() {
    return setupSecurity;
  },
  get setupCompleted() {
    return setupCompleted;
  },
};

export { common as commonLabel } from './sections/common';
export default appLabels;
