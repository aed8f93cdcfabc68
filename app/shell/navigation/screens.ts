/*
 * Maps each route name to what the navigators need for its screen: a loader for the code, an
 * optional look and title, and the routes that are likely to follow. The tables are split by the
 * group of routes they serve, and `sharedScreens` is spread into both the auth and the main table.
 * `screens` merges all of them, so that a route can be found by name alone, which matters because
 * `next` often names a route of another group. Reading a table loads nothing; only calling `load`
 * starts an import. `look` and `title` become stack options in `useRouteLooks`.
 */
import type {
  AuthParams,
  HomeParams,
  MainParams,
  RouteName,
  SharedParams,
  TopParams,
} from 'app/core/navigation/routes';
import appLabels from 'app/design-system/labels/appLabels';
import { GeneralIntroduction } from 'app/features/onboarding/ui/introduction/GeneralIntroduction';
import { Welcome } from 'app/features/onboarding/ui/Welcome';
import { PasscodeUnlock } from 'app/lock/ui/PasscodeUnlock';
import { Unlock } from 'app/lock/ui/Unlock';
import type { ComponentType } from 'react';
import type { RouteLook } from './useRouteLooks';

/**
 * Ties the export to the route: the loader for `Login` must give a module that has a component
 * named `Login`. If the export is renamed without the route, the entry no longer compiles, instead
 * of failing when the screen opens.
 */
type ScreenModule<Name extends string> = { [Export in Name]: ComponentType };

/** What a route shows. Without a look it slides in from the right and has no header. */
export interface Screen<Name extends string = string> {
  /**
   * `RouteLook` comes from a file that in turn takes `Screen` from here. Both imports are
   * type-only and vanish from the running code, so the two files do not form a cycle at run time.
   * A value import in both directions would.
   */
  look?: RouteLook;
  /**
   * Shows only with the looks `header` and `headerModal`. `useRouteLooks` drops it for the others,
   * because their options hide the header.
   */
  title?: string;
  /** Returns the module that exports the screen under the route's name. */
  load: () => ScreenModule<Name> | Promise<ScreenModule<Name>>;
  /** Screens that are probably opened from here. Their code is loaded in advance. */
  next?: RouteName[];
}

/**
 * Requires an entry for each route in `Params`, so a route that is added to the params without a
 * screen does not compile. `Name` is passed on to `Screen`, which is how each loader is checked
 * against its own key. `& string` leaves out number and symbol keys, which `Screen` does not
 * accept.
 */
type Screens<Params> = { [Name in keyof Params & string]: Screen<Name> };

// The screens with which the wallet can start are part of the first bundle. All others load when they are needed.

const sharedScreens: Screens<SharedParams> = {
  Login: {
    // The import sits inside a function so that building this table does not fetch the screen. The
    // path has to stay a literal, because the bundler reads it at build time to decide what goes
    // into a separate chunk.
    load: () => import('app/features/onboarding/ui/Login'),
    next: ['ImportSeed', 'WatchAddress', 'CloudSyncList', 'EnterRecoveryPassword'],
  },
  Register: {
    load: () => import('app/features/onboarding/ui/Register'),
    next: ['RegisterEmailSocial', 'EnableBiometric', 'SetupPINCode'],
  },
  RegisterEmailSocial: {
    load: () => import('app/features/onboarding/ui/RegisterEmailSocial'),
    next: ['SetupRecoveryPassword', 'EnterRecoveryPassword'],
  },
  SetupRecoveryPassword: {
    load: () => import('app/features/onboarding/ui/ziveder/SetupRecoveryPassword'),
    next: ['EnableBiometric', 'SetupPINCode', 'SetupCompleted'],
  },
  EnterRecoveryPassword: {
    load: () => import('app/features/onboarding/ui/ziveder/EnterRecoveryPassword'),
    next: ['EnableBiometric', 'SetupPINCode', 'SetupCompleted'],
  },
  BackupFailed: {
    // `Portfolio` belongs to the home table, not to this one. Names in `next` therefore have to be
    // looked up in the merged `screens`; a search in the table of the current navigator would miss
    // them.
    load: () => import('app/features/onboarding/ui/ziveder/BackupFailed'),
    next: ['Portfolio'],
  },
  ViewRecoveryPassword: {
    look: 'header',
    title: appLabels.viewPassword.title,
    load: () => import('app/features/main/accounts/ui/ziveder/ViewRecoveryPassword'),
    next: ['ChangeRecoveryPassword'],
  },
  EnableBiometric: {
    // The `next` lists form loops, for example Portfolio, ManageWallet, ImportSeed,
    // EnableBiometric and back to Portfolio. Code that follows them further than one step has to
    // remember which routes it has already seen, or it would not end.
    load: () => import('app/features/onboarding/ui/EnableBiometric'),
    next: ['SetupPINCode', 'SetupCompleted', 'Portfolio'],
  },
  SetupPINCode: {
    load: () => import('app/features/onboarding/ui/SetupPINCode'),
    next: ['SetupCompleted', 'Portfolio'],
  },
  ImportSeed: {
    look: 'header',
    // A header without a title: `useRouteLooks` falls back to an empty string, and the header then
    // renders no heading text but keeps its back button.
    load: () => import('app/features/onboarding/ui/import/ImportSeed'),
    next: ['DiscoverAddresses', 'EnableBiometric', 'SetupPINCode'],
  },
  EnterSeed: {
    look: 'header',
    load: () => import('app/features/onboarding/ui/import/EnterSeed'),
    next: ['EnableBiometric', 'SetupPINCode'],
  },
  CloudSync: {
    load: () => import('app/features/onboarding/ui/backups/CloudSync'),
    next: ['EnableBiometric', 'SetupPINCode', 'SetupCompleted'],
  },
  CloudSyncList: {
    load: () => import('app/features/onboarding/ui/backups/CloudSyncList'),
    next: ['CloudSync'],
  },
  AddWatchOnlyWallet: {
    look: 'header',
    title: appLabels.manageWallet.addWatchOnlyWallet,
    // Without `next`, this entry names nothing to load in advance. Screens opened from here still
    // work; their code is just not requested early on account of this route.
    load: () => import('app/features/onboarding/ui/import/AddWatchOnlyWallet'),
  },
  WatchAddress: {
    load: () => import('app/features/onboarding/ui/import/WatchAddress'),
    next: ['EnableBiometric', 'SetupPINCode', 'Portfolio'],
  },
  DiscoverAddresses: {
    load: () => import('app/features/onboarding/ui/discovery/DiscoverAddresses'),
    next: ['EnableBiometric', 'SetupPINCode'],
  },
};

/** The screens that lead to a first wallet. The navigator starts with the first one that it includes. */
export const authScreens: Screens<AuthParams> = {
  ExploreNewWallet: {
    // JavaScript keeps string keys in the order they are written, so the position of an entry is
    // part of its meaning here. If a navigator includes both `LegacyUnlock` and `Welcome`, it
    // starts with `LegacyUnlock`. The shared screens are spread in last, so they cannot come
    // before one of these four.
    load: () => import('app/features/onboarding/ui/legacy/ExploreNewWallet'),
    next: ['LegacyUnlock'],
  },
  LegacyUnlock: {
    look: 'header',
    load: () => import('app/features/onboarding/ui/legacy/LegacyUnlock'),
    next: ['Portfolio'],
  },
  GeneralIntroduction: { load: () => ({ GeneralIntroduction }), next: ['Register', 'Login'] },
  Welcome: { load: () => ({ Welcome }), next: ['Register', 'Login'] },
  ...sharedScreens,
};

/** The screens that open above the home tabs. */
export const mainScreens: Screens<Omit<MainParams, 'Home'>> = {
  ...sharedScreens,
  Unlock: { look: 'modal', load: () => ({ Unlock }), next: ['Portfolio'] },
  Authenticate: { look: 'modal', load: () => ({ Authenticate: Unlock }) },
  // Part of the first bundle: any screen may ask for the PIN, so no `next` could cover this screen.
  PasscodeUnlock: { load: () => ({ PasscodeUnlock }) },
  ManualBackup: {
    look: 'header',
    // The backup runs through three routes: ManualBackup, ConfirmBackup, ManualBackupCompleted.
    // Each names just the one after it, so the code of a step is requested while the user is still
    // on the step before.
    load: () => import('app/features/main/accounts/ui/backup/ManualBackup'),
    next: ['ConfirmBackup'],
  },
  ConfirmBackup: {
    look: 'header',
    load: () => import('app/features/main/accounts/ui/backup/ConfirmBackup'),
    next: ['ManualBackupCompleted'],
  },
  ManualBackupCompleted: {
    load: () => import('app/features/main/accounts/ui/backup/ManualBackupCompleted'),
  },
  NFTDetails: {
    load: () => import('app/features/main/portfolio/ui/nft/NFTDetails'),
    next: ['SelectRecipient'],
  },
  SelectToken: {
    look: 'header',
    title: appLabels.selectToken.screenTitle,
    // Sending goes from here to SelectRecipient, EnterAmount, PreviewTransaction and then
    // Activity. `EnterAmount` is listed here as well as under `SelectRecipient`, so its code can
    // be ready even when the step in between is skipped.
    load: () => import('app/features/main/send/ui/SelectToken'),
    next: ['SelectRecipient', 'EnterAmount'],
  },
  SelectRecipient: {
    look: 'header',
    title: appLabels.selectRecipient.screenTitle,
    load: () => import('app/features/main/send/ui/SelectRecipient'),
    next: ['EnterAmount', 'PreviewTransaction', 'RecipientList'],
  },
  EnterAmount: {
    look: 'header',
    title: appLabels.enterAmount.screenTitle,
    load: () => import('app/features/main/send/ui/EnterAmount'),
    next: ['PreviewTransaction'],
  },
  PreviewTransaction: {
    look: 'header',
    title: appLabels.previewTransaction.screenTitle,
    load: () => import('app/features/main/send/ui/PreviewTransaction'),
    next: ['Activity'],
  },
  ScanQR: {
    load: () => import('app/features/main/codeScanner/ScanQR'),
    next: ['SelectToken', 'SelectRecipient', 'EnterAmount', 'MyQRCode'],
  },
  RecipientList: {
    look: 'modal',
    // The `modal` look has no header, neither the shared one nor a native one, so a way to close
    // the screen has to come from the screen itself or from the platform's gesture or back button.
    load: () => import('app/features/main/send/ui/RecipientList'),
  },
  ActivityDetails: { load: () => import('app/features/main/activity/ActivityDetails') },
  ManageWallet: {
    load: () => import('app/features/main/accounts/ui/ManageWallet'),
    next: ['EditAddress', 'ImportSeed', 'Register', 'WatchAddress', 'CloudSyncList'],
  },
  ImportPrivateKey: {
    look: 'header',
    // This route and `ImportAddress` load the same module, which has to export a component under
    // each of the two names. The module is evaluated once; the second import gets the same
    // instance.
    load: () => import('app/features/onboarding/ui/import/PasteImport'),
  },
  ImportAddress: {
    look: 'header',
    load: () => import('app/features/onboarding/ui/import/PasteImport'),
  },
  EditAddress: {
    load: () => import('app/features/main/accounts/ui/EditAddress'),
    next: ['RenameAddress', 'RecoveryPhrase', 'PrivateKey', 'ViewRecoveryPassword'],
  },
  RenameAddress: {
    load: () => import('app/features/main/accounts/ui/RenameAddress'),
  },
  RecoveryPhrase: {
    load: () => import('app/features/main/accounts/ui/reveal/RecoveryPhrase'),
    next: ['CloudSync'],
  },
  PrivateKey: {
    load: () => import('app/features/main/accounts/ui/reveal/PrivateKey'),
  },
  Preferences: { load: () => import('app/features/main/settings/ui/preferences/Preferences') },
  Settings: {
    // The list crosses groups: `WebView` is in `topScreens`, while the others are in the main
    // table.
    load: () => import('app/features/main/settings/ui/home/Settings'),
    next: [
      'Preferences',
      'SecurityAndPrivacy',
      'NotificationPreferences',
      'DeveloperSettings',
      'ManageWallet',
      'DAppSessions',
      'WebView',
    ],
  },
  SecurityAndPrivacy: {
    // `EnableBiometric` and `SetupPINCode` are the shared entries that onboarding uses too. A
    // change to their look or loader therefore affects both the first setup and the security
    // settings.
    load: () => import('app/features/main/settings/ui/security/SecurityAndPrivacy'),
    next: ['ChangePinCode', 'ChangeLockMethod', 'EnableBiometric', 'SetupPINCode'],
  },
  ChangePinCode: { load: () => import('app/features/main/settings/ui/security/ChangePinCode') },
  ChangeLockMethod: {
    load: () => import('app/features/main/settings/ui/security/ChangeLockMethod'),
    next: ['SetupPINCode'],
  },
  ChangeRecoveryPassword: {
    look: 'header',
    load: () => import('app/features/main/accounts/ui/ziveder/ChangeRecoveryPassword'),
  },
  DeleteAccount: {
    look: 'header',
    title: appLabels.deleteAccount.warning.header,
    load: () => import('app/features/main/accounts/ui/ziveder/DeleteAccount'),
  },
  ManageTokens: {
    look: 'headerModal',
    title: appLabels.manageTokens.screenTitle,
    // `headerModal` combines the shared header with a modal presentation. Unlike `header`, it does
    // not take over the slide from the right, so the platform's own modal animation applies.
    load: () => import('app/features/main/portfolio/ui/manage/ManageTokens'),
    next: ['AddCustomToken'],
  },
  ManageNFTs: {
    look: 'headerModal',
    title: appLabels.manageNfts.screenTitle,
    load: () => import('app/features/main/portfolio/ui/manage/ManageNFTs'),
    next: ['AddCustomNFTs'],
  },
  AddCustomNFTs: {
    look: 'modal',
    load: () => import('app/features/main/portfolio/ui/custom/AddCustomNFTs'),
  },
  AddCustomToken: {
    look: 'modal',
    load: () => import('app/features/main/portfolio/ui/custom/AddCustomToken'),
  },
  TokenDetails: {
    load: () => import('app/features/main/portfolio/ui/token/TokenDetails'),
    next: ['SelectRecipient', 'EnterReceiveAmount', 'ActivityDetails'],
  },
  CollectionInfo: {
    load: () => import('app/features/main/portfolio/ui/collection/CollectionInfo'),
    next: ['NFTDetails'],
  },
  DAppSessions: { load: () => import('app/features/main/dapps/ui/sessions/DAppSessions') },
  BuyToken: { load: () => import('app/features/main/deposit/ui/buy/BuyToken') },
  Deposit: {
    load: () => import('app/features/main/deposit/ui/Deposit'),
    next: ['SelectNetwork', 'SelectOnRampAssets', 'SelectBinanceAssets', 'SelectCoinbaseAssets'],
  },
  SelectBinanceAssets: {
    look: 'modal',
    load: () => import('app/features/main/deposit/ui/pickers/SelectBinanceAssets'),
  },
  SelectCoinbaseAssets: {
    look: 'modal',
    load: () => import('app/features/main/deposit/ui/pickers/SelectCoinbaseAssets'),
  },
  SelectOnRampAssets: {
    look: 'modal',
    load: () => import('app/features/main/deposit/ui/pickers/SelectOnRampAssets'),
    next: ['BuyToken'],
  },
  MyQRCode: {
    look: 'fromBelow',
    // `fromBelow` slides up like a sheet but is not presented as a modal. It also turns on a
    // vertical gesture for dismissal, which matches the direction of the animation.
    load: () => import('app/features/main/deposit/ui/receive/MyQRCode'),
    next: ['SelectNetwork'],
  },
  SelectNetwork: {
    look: 'header',
    title: appLabels.receiveToken.networkTitle,
    load: () => import('app/features/main/deposit/ui/receive/SelectNetwork'),
    next: ['SelectReceiveToken'],
  },
  SelectReceiveToken: {
    look: 'header',
    title: appLabels.receiveToken.title,
    load: () => import('app/features/main/deposit/ui/receive/SelectReceiveToken'),
    next: ['EnterReceiveAmount'],
  },
  EnterReceiveAmount: {
    look: 'header',
    title: appLabels.receiveToken.amountTitle,
    load: () => import('app/features/main/deposit/ui/receive/EnterReceiveAmount'),
  },
  NotificationPreferences: {
    look: 'header',
    title: appLabels.notificationPreferences.screenTitle,
    load: () => import('app/features/main/notifications/ui/preferences/NotificationPreferences'),
    next: ['TransactionUpdatePreferences'],
  },
  TransactionUpdatePreferences: {
    look: 'header',
    title: appLabels.transactionUpdatePreferences.screenTitle,
    load: () =>
      import('app/features/main/notifications/ui/preferences/TransactionUpdatePreferences'),
  },
  NotificationDetails: {
    look: 'header',
    load: () => import('app/features/main/notifications/ui/details/NotificationDetails'),
  },
  Onboarding: {
    look: 'fromBelow',
    load: () => import('app/features/onboarding/ui/tour/Onboarding'),
  },
  InternalMode: {
    look: 'header',
    title: appLabels.internalMode.screenTitle,
    load: () => import('app/features/main/settings/ui/internal/InternalMode'),
  },
  DeveloperSettings: {
    look: 'header',
    title: appLabels.developerSettings.screenTitle,
    load: () => import('app/features/main/settings/ui/networks/DeveloperSettings'),
    next: ['CustomRPC'],
  },
  CustomRPC: {
    look: 'header',
    title: appLabels.customRpc.screenTitle,
    load: () => import('app/features/main/settings/ui/networks/CustomRPC'),
    next: ['AddEditCustomRPC'],
  },
  AddEditCustomRPC: {
    look: 'header',
    title: appLabels.addEditCustomRpc.screenTitle.add,
    load: () => import('app/features/main/settings/ui/networks/AddEditCustomRPC'),
  },
  QuestDetails: { load: () => import('app/features/main/browser/ui/firstParty/QuestDetails') },
  BrowserBookmarks: {
    look: 'header',
    title: appLabels.browserBookmarks.screenTitle,
    load: () => import('app/features/main/browser/ui/lists/BrowserBookmarks'),
  },
  BrowserRecents: {
    look: 'header',
    title: appLabels.browserRecents.screenTitle,
    load: () => import('app/features/main/browser/ui/lists/BrowserRecents'),
  },
  DiscoveryWidgetDetails: {
    load: () => import('app/features/main/browser/ui/firstParty/DiscoveryWidgetDetails'),
  },
  DiscoveryProductDetails: {
    load: () => import('app/features/main/browser/ui/firstParty/DiscoveryProductDetails'),
  },
  DiscoverySearchEngine: {
    load: () => import('app/features/main/browser/ui/search/DiscoverySearchEngine'),
  },
  Dex: {
    look: 'dismissible',
    // `dismissible` still slides in from the right, as a plain screen does, but is swiped away
    // vertically.
    load: () => import('app/features/main/swap/ui/Dex'),
    next: ['DexTokenList', 'DexQuoteProvider'],
  },
  DexTokenList: {
    look: 'modal',
    load: () => import('app/features/main/swap/ui/tokens/DexTokenList'),
  },
  DexQuoteProvider: {
    look: 'modal',
    load: () => import('app/features/main/swap/ui/quotes/DexQuoteProvider'),
  },
};

/**
 * Not exported: other files reach these entries through `screens`. The keys are the same six names
 * as in `homeTabs`, so a new tab needs an entry in both places.
 */
const homeScreens: Screens<HomeParams> = {
  Portfolio: {
    // The longest `next` list, as most paths through the wallet start here. It includes the other
    // home tabs, so that a first switch to one of them need not wait for its code.
    load: () => import('app/features/main/portfolio/ui/home/Portfolio'),
    next: [
      'SelectToken',
      'Dex',
      'Deposit',
      'ScanQR',
      'TokenDetails',
      'ManageTokens',
      'CollectionInfo',
      'ManageNFTs',
      'Activity',
      'Notifications',
      'Browser',
      'Discovery',
      'RovudAvevov',
      'ManageWallet',
      'Settings',
      'ManualBackup',
      'CloudSync',
    ],
  },
  Discovery: {
    load: () => import('app/features/main/browser/ui/firstParty/Discovery'),
    next: ['DiscoverySearchEngine'],
  },
  Browser: {
    load: () => import('app/features/main/browser/ui/Browser'),
    next: ['BrowserBookmarks', 'BrowserRecents'],
  },
  RovudAvevov: { load: () => import('app/features/main/browser/ui/firstParty/RovudAvevov') },
  Activity: {
    load: () => import('app/features/main/activity/Activity'),
    next: ['ActivityDetails'],
  },
  Notifications: {
    load: () => import('app/features/main/notifications/ui/center/Notifications'),
    next: ['NotificationDetails'],
  },
};

/**
 * Routes that belong to neither the auth, the main nor the home table. They are still valid in any
 * `next` list, as `Settings` does with `WebView` and `SetupPINCode` with `SetupCompleted`.
 */
export const topScreens: Screens<TopParams> = {
  WebView: {
    // The component is exported as `InAppWebView`, but the route is called `WebView`. The loader
    // waits for the module and returns an object with the export under the route's name, which
    // `ScreenModule` demands. Returning the import directly would not compile.
    load: async () => ({
      WebView: (await import('app/features/main/browser/ui/InAppWebView')).InAppWebView,
    }),
  },
  SetupCompleted: {
    load: () => import('app/features/onboarding/ui/completed/SetupCompleted'),
    next: ['Portfolio', 'Discovery'],
  },
};

/**
 * Later spreads win over earlier ones for the same key. The shared routes do occur twice, in the
 * auth and the main table, but both hold the very same objects, so the order makes no difference.
 * `Home` has no entry, because `mainScreens` leaves it out.
 */
export const screens = { ...authScreens, ...mainScreens, ...homeScreens, ...topScreens };
