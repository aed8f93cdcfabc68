import type { NavigatorScreenParams } from '@react-navigation/native';
import type { ChainConfig } from 'app/chains/ChainConfig';
import type { SetupCompletedParams } from 'app/features/onboarding/rules/SetupCompletedParams';
import type {
  BiometricSetupParams,
  WalletSetupParams,
} from 'app/features/onboarding/rules/WalletSetupParams';
import type { ScanFrom } from 'app/transactions/ScanFrom';
import type { SignedIn } from 'app/wallets/ziveder/rules/judgeSignIn';

/** Who has signed in on the way to a Ziveder wallet, the first one of the device or one more. */
type WayByEmail = { type: 'new' | 'add'; person: SignedIn };

/** Whether a restored wallet is the device's first one or joins those that are there. */
export type RestoreMode = 'onboarding' | 'conventional';

/**
 * The parameters of every route. Names are shared with app links, analytics and the screens that a
 * dApp may open: they never change. Each screen keeps its own line true, and `app/shell/navigation/
 * screens.ts` says what each route shows.
 *
 * Phrases, keys, passwords, tokens and PINs travel from screen to screen in these parameters: they live in memory only,
 * and go with their screen. Addresses (`formatLinkPath`) and crash reports never carry them.
 *
 * These lead to a wallet, to the first one as well as to a further one.
 */
export type SharedParams = {
  /** `defaultIndex` 1 asks for a private key first. */
  ImportSeed: { isAddMore?: boolean; defaultIndex?: number } | undefined;
  EnterSeed: { isAddMore?: boolean } | undefined;
  Login: { type?: 'new' | 'add' } | undefined;
  Register: { type?: 'new' | 'add' } | undefined;
  RegisterEmailSocial: { type?: 'new' | 'add' } | undefined;
  /** Without a sign-in it backs the device's wallet up. */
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

/** Inside the tab of the quests. */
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
  /** Opens on that network, which becomes the current one. */
  Activity: { chainConfigId?: string } | undefined;
  Notifications: undefined;
};

type OwnPageParams = { id?: string; url?: string; title?: string };

type AccountParams = { address: string; walletId: string };

/** The screen that shows the code, to which the steps of a payment request return. */
type ReceiveFlow = { flow: 'MyQRCode' | 'Deposit' };

export type MainParams = SharedParams & {
  Home: NavigatorScreenParams<HomeParams> | undefined;
  ManualBackup: undefined;
  ConfirmBackup: { seedPhrase: string };
  PasscodeUnlock: { onUnlock: (pin: string) => void; onCancel: () => void };
  NFTDetails: { sigId: string };
  /** Whoever opens them may know the recipient already, or the amount in whole tokens. */
  SelectToken: { address?: string } | undefined;
  SelectRecipient: { address?: string } | undefined;
  EnterAmount: { amount?: string } | undefined;
  PreviewTransaction: undefined;
  ScanQR: { from: ScanFrom; onScan?: (text: string) => void };
  ManageWallet: undefined;
  ImportPrivateKey: undefined;
  ImportAddress: undefined;
  Preferences: undefined;
  /** From a link the flag arrives as text, and any text counts. */
  Settings: { autoSheetNetworks?: boolean | string } | undefined;
  EditAddress: AccountParams;
  RenameAddress: AccountParams;
  /** With a chain and a token it is one of that token's transfers. */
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
  /** Sellers deliver on the home chain, so a token of another one gets no offer. */
  BuyToken: { currency?: string; tokenSymbol?: string; chainId?: number };
  /** Opens on that way of getting assets in. */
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
  /** Of the maker's pages an address may come in place of the id. */
  QuestDetails: OwnPageParams;
  BrowserBookmarks: undefined;
  BrowserRecents: undefined;
  DiscoveryWidgetDetails: OwnPageParams;
  DiscoveryProductDetails: OwnPageParams;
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

/** What opens above everything, with and without a wallet. */
export type TopParams = {
  WebView: { uri: string; title?: string };
  SetupCompleted: SetupCompletedParams;
};

export type RootParams = TopParams & {
  Auth: NavigatorScreenParams<AuthParams> | undefined;
  Main: NavigatorScreenParams<MainParams> | undefined;
};

export type RouteName = keyof AuthParams | keyof MainParams | keyof HomeParams | keyof RootParams;
