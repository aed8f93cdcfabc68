import type { NavigatorScreenParams } from '@react-navigation/native';
import type { ChainConfig } from 'app/chains/ChainConfig';
import type { SetupCompletedParams } from 'app/features/onboarding/rules/SetupCompletedParams';
import type {
  BiometricSetupParams,
  WalletSetupParams,
} from 'app/features/onboarding/rules/WalletSetupParams';
import type { SignedIn } from 'app/wallets/ziveder/rules/toAccountWalletState';
import type { ScanFrom } from './ScanFrom';

/** The person who has signed in for a Ziveder wallet. "new" is for the device's first wallet, "add" for another one. */
type WayByEmail = { type: 'new' | 'add'; person: SignedIn };

/** Whether a restored wallet is the device's first one ("onboarding") or is added to others. */
export type RestoreMode = 'onboarding' | 'conventional';

/**
 * The parameters of all routes. App links, analytics and dApps use the names of the routes, so the names never change.
 * Keep a screen's line here up to date when its parameters change. `app/shell/navigation/screens.ts` says what each
 * route shows.
 *
 * Recovery phrases, keys, passwords, tokens and PINs are passed between screens in these parameters. They exist only in
 * memory, and are gone when their screen closes. URLs (`formatLinkPath`) and crash reports never contain them.
 *
 * The routes of `SharedParams` lead to a wallet, whether it is the first one or another one.
 */
export type SharedParams = {
  /** With `defaultIndex` 1, the screen first offers to enter a private key. */
  ImportSeed: { isAddMore?: boolean; defaultIndex?: number } | undefined;
  EnterSeed: { isAddMore?: boolean } | undefined;
  Login: { type?: 'new' | 'add' } | undefined;
  Register: { type?: 'new' | 'add' } | undefined;
  RegisterEmailSocial: { type?: 'new' | 'add' } | undefined;
  /** "backup" needs no sign-in: it backs up the wallet that is on the device. */
  SetupRecoveryPassword: WayByEmail | { type: 'backup' };
  /** "verify" asks for the password that another device has set. */
  EnterRecoveryPassword: WayByEmail | { type: 'verify' };
  BackupFailed: { type: 'new' | 'add' };
  ViewRecoveryPassword: { walletId: string };
  EnableBiometric: BiometricSetupParams;
  SetupPINCode: WalletSetupParams;
  CloudSync:
    | { mode: 'create'; walletId: string }
    | { mode: 'verify'; walletId: string; restoreMode: RestoreMode };
  CloudSyncList: { restoreMode: RestoreMode };
  AddWatchOnlyWallet: { mode: 'new' | 'add' };
  WatchAddress: { mode: 'new' | 'add' };
  DiscoverAddresses: { seedPhrase: string; isAddMore: boolean };
};

export type AuthParams = SharedParams & {
  ExploreNewWallet: undefined;
  LegacyUnlock: undefined;
  GeneralIntroduction: undefined;
  Welcome: undefined;
};

/** The routes inside the quests tab. */
export type QuestParams = {
  RovudAvevovHome: undefined;
  MyQuests: { url?: string } | undefined;
  MyRewards: { url?: string } | undefined;
};

export type HomeParams = {
  Portfolio: undefined;
  Discovery: undefined;
  Browser: { url?: string } | undefined;
  RovudAvevov: NavigatorScreenParams<QuestParams> | undefined;
  /** With `chainConfigId`, it opens on that network, which becomes the current one. */
  Activity: { chainConfigId?: string } | undefined;
  Notifications: undefined;
};

/** Identifies one of Kestrel's own pages, by its `url` or else by its `id`. */
type FirstPartyPageParams = { id?: string; url?: string; title?: string };

type AccountParams = { address: string; walletId: string };

/** The screen with the QR code for receiving. The steps of a payment request return to this screen. */
type ReceiveFlow = { flow: 'MyQRCode' | 'Deposit' };

export type MainParams = SharedParams & {
  Home: NavigatorScreenParams<HomeParams> | undefined;
  ManualBackup: undefined;
  ConfirmBackup: { seedPhrase: string };
  PasscodeUnlock: { onUnlock: (pin: string) => void; onCancel: () => void };
  NFTDetails: { sigId: string };
  /** The recipient's address, or the amount in whole tokens, if already known. */
  SelectToken: { address?: string } | undefined;
  SelectRecipient: { address?: string } | undefined;
  EnterAmount: { amount?: string } | undefined;
  PreviewTransaction: undefined;
  ScanQR: { from: ScanFrom; onScan?: (text: string) => void };
  ManageWallet: undefined;
  ImportPrivateKey: undefined;
  ImportAddress: undefined;
  Preferences: undefined;
  /** In links the flag is text, and any text counts as true. */
  Settings: { autoSheetNetworks?: boolean | string } | undefined;
  EditAddress: AccountParams;
  RenameAddress: AccountParams;
  /** With a chain and a token, it shows one of that token's transfers. */
  ActivityDetails: { sigId: string; chainId?: number; tokenAddress?: string };
  RecoveryPhrase: { walletId: string };
  PrivateKey: { address: string };
  ManageTokens: undefined;
  ManageNFTs: undefined;
  AddCustomNFTs: undefined;
  AddCustomToken: undefined;
  TokenDetails: { sigId: string };
  DAppSessions: undefined;
  SecurityAndPrivacy: undefined;
  ChangePinCode: undefined;
  ManualBackupCompleted: undefined;
  RecipientList: undefined;
  Authenticate: { type: 'verify'; onPasscode?: (pin: string) => void };
  ChangeRecoveryPassword: { walletId: string };
  ChangeLockMethod: undefined;
  DeleteAccount: { walletId: string };
  /** Sellers deliver only on the Kestrel chain, so there are no offers for tokens of another chain. */
  BuyToken: { currency?: string; tokenSymbol?: string; chainId?: number };
  /** `screen` is the way to deposit that is shown first. */
  Deposit: { screen?: 'QR' | 'EXCHANGES' | 'ON_RAMP' } | undefined;
  InternalMode: undefined;
  NotificationPreferences: undefined;
  SelectBinanceAssets: undefined;
  SelectCoinbaseAssets: undefined;
  SelectOnRampAssets: undefined;
  TransactionUpdatePreferences: undefined;
  NotificationDetails: { id: string };
  CollectionInfo: { sigId: string };
  Onboarding: undefined;
  DeveloperSettings: undefined;
  CustomRPC: undefined;
  AddEditCustomRPC: { mode: 'add' } | { mode: 'edit'; data: ChainConfig };
  QuestDetails: FirstPartyPageParams;
  BrowserBookmarks: undefined;
  BrowserRecents: undefined;
  DiscoveryWidgetDetails: FirstPartyPageParams;
  DiscoveryProductDetails: FirstPartyPageParams;
  DiscoverySearchEngine: undefined;
  MyQRCode: undefined;
  SelectNetwork: ReceiveFlow;
  SelectReceiveToken: ReceiveFlow;
  EnterReceiveAmount: ReceiveFlow;
  Dex:
    | {
        chainIdIn?: number;
        tokenInAddress?: string;
        chainIdOut?: number;
        tokenOutAddress?: string;
      }
    | undefined;
  DexTokenList: { targetedField: 'tokenIn' | 'tokenOut'; targetChainConfig?: ChainConfig };
  DexQuoteProvider: undefined;
  Unlock: undefined;
};

/** Screens that open above all others, with or without a wallet. */
export type TopParams = {
  WebView: { uri: string; title?: string };
  SetupCompleted: SetupCompletedParams;
};

export type RootParams = TopParams & {
  Auth: NavigatorScreenParams<AuthParams> | undefined;
  Main: NavigatorScreenParams<MainParams> | undefined;
};

export type RouteName = keyof AuthParams | keyof MainParams | keyof HomeParams | keyof RootParams;
