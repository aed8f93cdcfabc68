/*
 * Collects the screens that the picture test visits, each with the device it needs and the steps
 * that lead to it. The steps are functions that take the page, and often the sandbox, and they
 * build on one another: a deeper screen calls the opener of the one before it and adds its own
 * presses. Those for a locked device start with unlock, while those for a new device start at the
 * introduction. Many end by waiting for something typical of their screen, and sandbox settings
 * are changed before the step that depends on them.
 */
import { expect, type Page } from '@playwright/test';
import { CROESUS, CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { ALICE, MALLORY, MNEMONIC } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { assetScreens } from './assetScreens.ts';
import { browserScreens } from './browserScreens.ts';
import { buyScreens } from './buyScreens.ts';
import { cloudScreens } from './cloudScreens.ts';
import { dappScreens } from './dappScreens.ts';
import { firstPartyScreens } from './firstPartyScreens.ts';
import { legacyScreens } from './legacyScreens.ts';
import { notificationScreens } from './notificationScreens.ts';
import { button, choosePin, pullUntil, typeKeys, typePin, unlock } from './onScreen.ts';
import { chooseRecipient } from './payment.ts';
import { reach } from './reach.ts';
import {
  EMPTY_MNEMONIC,
  openHomeOfTwoNetworks,
  openWallets,
  openWholeHome,
  press,
  pressAll,
  type Screen,
} from './screenSteps.ts';
import { pageUrl } from './startWorld.ts';
import { swapScreens } from './swapScreens.ts';
import { zivederScreens } from './zivederScreens.ts';

/** Leads to a page of the introduction. */
const pressDot = (page: number) => async (wallet: Page) => {
  const dots = wallet.getByRole('slider');
  // Each page has 16 pixels of the slider, and the press lands in the middle of its share: for
  // page 3 at 16 × 3 - 8 = 40.
  await dots.click({ position: { x: 16 * page - 8, y: 4 } });
  await expect(dots).toHaveAttribute('aria-valuenow', String(page));
};

/**
 * These are paths of button names that start on the first page of the introduction. Longer ones
 * include shorter ones, so a change to an early step carries over to the paths built on it.
 */
const toWelcome = 'Close';
const toNewWallet = [toWelcome, 'Create new wallet'];
const toFirstLock = [...toNewWallet, 'Create with Seed Phrase'];
const toPin = [...toFirstLock, 'Use PIN code instead'];

/**
 * The name of the last button goes on after these words, so a pattern takes the place of the exact
 * name that press otherwise requires.
 */
const toImport = [toWelcome, 'Add existing wallet', /^Import wallet/];

async function discoverAddresses(wallet: Page) {
  await pressAll(...toImport)(wallet);
  await wallet.getByRole('textbox').fill(MNEMONIC);
  await press(wallet, 'Continue');
  // The click waits for the button to appear, which gives the app time to process the phrase.
  await press(wallet, 'View more');
}

/**
 * Stops before 'View Wallet' is pressed, because one screen shows this state and another goes on
 * from it. The wait covers the time that it takes to create the wallet.
 */
async function createWallet(wallet: Page) {
  await pressAll(...toFirstLock)(wallet);
  await choosePin(wallet);
  await wallet.getByRole('button', { name: 'View Wallet' }).waitFor();
}

async function typeWrongPin(wallet: Page) {
  await typePin(wallet, '999999');
  await wallet.getByText('Try again').waitFor();
}

/** Starts the wallet again on a device that has lost a credential. */
const lose = (service: string) => async (wallet: Page) => {
  // Here credentials are entries of localStorage: lose('wallet-password') removes
  // 'credential:wallet-password'. The reload then makes the app start without it.
  await wallet.evaluate(name => localStorage.removeItem(`credential:${name}`), service);
  await wallet.reload();
  await wallet.getByRole('alert').waitFor();
};

/** Opens the home screen while one of its two networks doesn't respond. */
async function openPartialHome(wallet: Page, sandbox: SandboxClient) {
  await openHomeOfTwoNetworks(wallet);
  // Hovering waits until the token is listed, so the home screen has its content before one of the
  // networks falls silent.
  await wallet.getByText('WBTC').hover();
  await sandbox.changeSettings({ silentChains: [1] });
  await pullUntil(wallet, limit =>
    expect(wallet.getByText('Network not responding')).toBeVisible(limit),
  );
}

async function openMaskedHome(wallet: Page) {
  await unlock(wallet);
  await wallet.getByRole('switch', { name: 'Show balances' }).click();
}

async function openLoadingHome(wallet: Page, sandbox: SandboxClient) {
  // Must come before unlocking, or the portfolio could arrive first. The held response keeps the
  // screen loading, which is why its entry sets isLoading: otherwise the picture test would wait
  // for the loading to end.
  await sandbox.addFault('/manager/proxy/v3/public/portfolio', { hold: true });
  await unlock(wallet);
}

const openTokens = async (wallet: Page) => {
  await unlock(wallet);
  await press(wallet, 'Send');
  // A wallet with tokens is asked which one to send, and an empty one is told that it has none.
  // Accepting both headings lets one function serve both screens.
  await wallet.getByRole('heading', { name: /^Which token|^No token/ }).waitFor();
};

/** Opens the choice of a recipient, with some recent ones. */
async function openRecipients(wallet: Page) {
  await wallet.goto(pageUrl('services'));
  await openTokens(wallet);
  await wallet.evaluate(
    addresses => {
      const { store, recordRecentRecipient } = globalThis.walletServices;
      // The index serves as the time, so the addresses get the distinct times 0, 1 and 2, with
      // Mallory's the highest.
      for (const [recordAt, address] of addresses.entries()) {
        store.dispatch(recordRecentRecipient({ address, recordAt }));
      }
    },
    [ALICE, CROESUS, MALLORY],
  );
  // The home screen lists the same tokens, hence the filter. The wallet must hold this token, so
  // the entries that come through here use CROESUS_MNEMONIC.
  await wallet.getByText('Marsh Harrier Governance Token').filter({ visible: true }).click();
  await expect(wallet.getByRole('textbox', { name: 'To KNS or Address' })).toBeFocused();
}

/**
 * Returns without waiting for the lookup. The picture test itself waits until no request or
 * spinner is left, and only then takes its picture.
 */
const nameRecipient = (name: string) => async (wallet: Page) => {
  await openRecipients(wallet);
  await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(name);
};

async function openOwnAddresses(wallet: Page) {
  await openRecipients(wallet);
  await press(wallet, 'Contacts');
}

const openAmount = (amount: string) => async (wallet: Page) => {
  await unlock(wallet);
  await chooseRecipient(wallet);
  await typeKeys(wallet, amount);
};

async function openPreview(wallet: Page) {
  await openAmount('1.25')(wallet);
  await press(wallet, 'Preview');
  await wallet.getByRole('heading', { name: 'Preview Transaction' }).waitFor();
}

/** Opens the preview of a payment that the scan calls malicious. */
async function openBlockedPreview(wallet: Page, sandbox: SandboxClient) {
  const reason = 'known_drainer';
  const description = 'The recipient has taken the funds of many accounts.';
  const verdict = { result_type: 'malicious', reason, description } as const;
  // Set before the preview opens, so that the scan of this payment already gets this verdict.
  await sandbox.changeSettings({ verdict });
  await openPreview(wallet);
}

const openDeposit = async (wallet: Page) => {
  await unlock(wallet);
  await press(wallet, 'Deposit');
  await wallet.getByRole('img', { name: 'QR code of your address' }).waitFor();
};

const openDepositTab = (name: string) => async (wallet: Page) => {
  await openDeposit(wallet);
  await wallet.getByText(name, { exact: true }).click();
};

/**
 * The receive screens form a chain: deposit, network, token, amount, code. From here on each
 * function runs the one before it and adds its own step, so a change to an early step affects the
 * later screens too.
 */
const openNetworks = async (wallet: Page) => {
  await openDeposit(wallet);
  await pressAll('Set amount')(wallet);
};

const openReceivedTokens = async (wallet: Page) => {
  await openNetworks(wallet);
  await pressAll('Kestrel Mainnet')(wallet);
};

const openReceivedAmount = async (wallet: Page) => {
  await openReceivedTokens(wallet);
  await pressAll(/^MDW/)(wallet);
  await typeKeys(wallet, '1234567.123456789');
};

const openReceivedCode = async (wallet: Page) => {
  await openReceivedAmount(wallet);
  await pressAll('Enter amount')(wallet);
};

const openScanner = async (wallet: Page) => {
  await unlock(wallet);
  await press(wallet, 'Scan');
  // The scanner shows this notice in place of a camera picture, and the picture must not be taken
  // before it appears.
  await wallet.getByText('Camera access needed').waitFor();
};
/** Opens a list that has every kind of activity. */
async function openActivity(wallet: Page, sandbox: SandboxClient) {
  // ALICE is the account of the default phrase, and her history has to exist before the tab asks
  // for it. There is no unlock, because the screens that use this run on a device without a lock.
  await sandbox.changeSettings({ pastActivities: { [ALICE]: 8 } });
  await wallet.getByRole('tab', { name: 'Activity' }).click();
  await wallet.getByRole('button', { name: /^Swap/ }).waitFor();
}

async function openActivityDetails(wallet: Page, sandbox: SandboxClient) {
  await openActivity(wallet, sandbox);
  await press(wallet, /^Swap/);
}

/** Opens the settings, and presses the buttons that lead on from there. */
const openSettings =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await unlock(wallet);
    await pressAll('Settings', ...names)(wallet);
  };

async function openCustomNetworks(wallet: Page) {
  await openSettings('Developer Settings')(wallet);
  // The order matters: Dev-mode is switched on before Custom RPC is opened, and that page has a
  // switch of its own, after which 'Add more' is awaited.
  await wallet.getByRole('switch', { name: 'Enable Dev-mode' }).click();
  await press(wallet, 'Custom RPC');
  await wallet.getByRole('switch', { name: 'Enable Custom RPC' }).click();
  await wallet.getByRole('button', { name: 'Add more' }).waitFor();
}

/** Opens the form for a custom network, and enters the URL of a network that the wallet knows. */
async function openNewNetwork(wallet: Page) {
  await openCustomNetworks(wallet);
  await press(wallet, 'Add more');
  await wallet
    .getByRole('textbox', { name: 'New RPC URL' })
    .fill('http://localhost:8082/chains/1/rpc');
  // No step types a chain ID. The form fills it in once it knows the network behind the URL, so
  // this waits for that result.
  await expect(wallet.getByRole('textbox', { name: 'Chain ID' })).toHaveValue('1');
}

/** Opens a screen above the home screen, and presses the buttons that lead on from it. */
const openSecret =
  (route: string, params: object, ...buttons: string[]) =>
  async (wallet: Page) => {
    await unlock(wallet);
    // Takes hold of the app's own navigation object and calls it directly, so the menus that lead
    // to the screen play no part.
    const navigation = await reach(wallet, 'navigation');
    await navigation.evaluate((main, target) => main.navigate(target.route, target.params), {
      route,
      params,
    });
    for (const name of buttons) {
      await press(wallet, name);
      // Proceed is followed by a request for the PIN. With 'Proceed' and 'Reveal Private Key', the
      // steps are: press Proceed, type the PIN, press Reveal Private Key.
      if (name === 'Proceed') await typePin(wallet);
    }
  };
const openKey = (...buttons: string[]) =>
  openSecret('PrivateKey', { address: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266' }, ...buttons);

/**
 * A name is both the title of a test and the file name of its picture, so no two entries may share
 * one, and that includes the lists from other modules at the end. An entry without a device starts
 * at the introduction, so an opener that begins with unlock needs a device that holds a wallet.
 */
export const screens: Screen[] = [
  { name: 'introduction-1', open: wallet => button(wallet, 'Continue').waitFor() },
  { name: 'introduction-2', open: pressDot(2) },
  { name: 'introduction-3', open: pressDot(3) },
  { name: 'introduction-4', open: pressDot(4) },
  { name: 'welcome', open: pressAll(toWelcome) },
  { name: 'register', open: pressAll(...toNewWallet) },
  { name: 'register-email', open: pressAll(...toNewWallet, 'Create with Email & Social') },
  { name: 'login', open: pressAll(toWelcome, 'Add existing wallet') },
  { name: 'import-wallet', open: pressAll(...toImport) },
  { name: 'discover-addresses', open: discoverAddresses },
  { name: 'enable-biometric', open: pressAll(...toFirstLock) },
  { name: 'setup-pin', open: pressAll(...toPin) },
  {
    name: 'setup-completed',
    async open(wallet) {
      await createWallet(wallet);
    },
  },
  { name: 'unlock-pin', device: 'pin', open: typeWrongPin },
  { name: 'unlock-biometrics', device: 'biometrics', open: pressAll('Cancel') },
  { name: 'unlock-biometrics-lost', device: 'biometrics', open: lose('wallet-biometric') },
  { name: 'unlock-wallets-lost', device: 'pin', open: lose('wallet-password') },
  { name: 'home', device: 'pin', phrase: CROESUS_MNEMONIC, open: openWholeHome },
  { name: 'home-empty', device: 'pin', phrase: EMPTY_MNEMONIC, open: openWholeHome },
  { name: 'home-loading', device: 'pin', isLoading: true, open: openLoadingHome },
  { name: 'home-masked', device: 'pin', phrase: CROESUS_MNEMONIC, open: openMaskedHome },
  { name: 'wallets', device: 'none', open: openWallets() },
  { name: 'wallets-import', device: 'none', open: openWallets('Import Existing Wallet') },
  {
    name: 'watch-address',
    device: 'none',
    open: openWallets('Import Existing Wallet', /^Watch an address/),
  },
  { name: 'wallets-edit', device: 'none', open: openWallets('Manage') },
  { name: 'wallet-rename', device: 'none', open: openWallets('Manage', 'Rename Wallet 1') },
  { name: 'wallet-remove', device: 'none', open: openWallets('Manage', 'Remove Wallet 1') },
  {
    name: 'wallet-swipe',
    device: 'none',
    async open(wallet) {
      await openWallets('Manage', 'Remove Wallet 1')(wallet);
      await wallet.getByRole('dialog').getByRole('button', { name: 'Reset app' }).click();
    },
  },
  { name: 'home-partial', device: 'pin', phrase: CROESUS_MNEMONIC, open: openPartialHome },
  { name: 'reveal-gate', device: 'pin', open: openKey() },
  { name: 'private-key', device: 'pin', open: openKey('Proceed', 'Reveal Private Key') },
  { name: 'manual-backup', device: 'pin', open: openSecret('ManualBackup', {}) },
  {
    name: 'confirm-backup',
    device: 'pin',
    open: openSecret('ManualBackup', {}, 'I understand, Continue !'),
  },
  {
    name: 'backup-reminder',
    // Has no device, since it creates the wallet itself. The phrase is new and not backed up, so
    // the home screen shows the reminder, and the wait makes sure that it is in the picture.
    async open(wallet) {
      await createWallet(wallet);
      await press(wallet, 'View Wallet');
      await wallet.getByRole('heading', { name: 'Backup your Wallet' }).waitFor();
    },
  },
  { name: 'send-token', device: 'pin', phrase: CROESUS_MNEMONIC, open: openTokens },
  { name: 'send-token-empty', device: 'pin', phrase: EMPTY_MNEMONIC, open: openTokens },
  { name: 'send-recipient', device: 'pin', phrase: CROESUS_MNEMONIC, open: openRecipients },
  {
    name: 'send-recipient-named',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: nameRecipient('savings.kel'),
  },
  {
    name: 'send-recipient-unknown',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: nameRecipient('nobody.kel'),
  },
  { name: 'send-own-addresses', device: 'pin', phrase: CROESUS_MNEMONIC, open: openOwnAddresses },
  { name: 'send-amount', device: 'pin', open: openAmount('12.5') },
  { name: 'send-amount-too-much', device: 'pin', open: openAmount('1234567.89012345') },
  { name: 'send-preview', device: 'pin', open: openPreview },
  { name: 'send-preview-blocked', device: 'pin', open: openBlockedPreview },
  { name: 'deposit', device: 'pin', open: openDeposit },
  { name: 'deposit-exchanges', device: 'pin', open: openDepositTab('Exchanges') },
  { name: 'deposit-on-ramp', device: 'pin', open: openDepositTab('On-Ramp') },
  { name: 'receive-network', device: 'pin', open: openNetworks },
  { name: 'receive-token', device: 'pin', open: openReceivedTokens },
  { name: 'receive-amount', device: 'pin', open: openReceivedAmount },
  { name: 'receive-code', device: 'pin', open: openReceivedCode },
  { name: 'scan-refused', device: 'pin', open: openScanner },
  { name: 'activity', device: 'none', open: openActivity },
  { name: 'activity-details', device: 'none', open: openActivityDetails },
  { name: 'settings', device: 'pin', open: openSettings() },
  { name: 'preferences', device: 'pin', open: openSettings('Preferences') },
  { name: 'currency', device: 'pin', open: openSettings('Preferences', /^Currency/) },
  { name: 'security', device: 'pin', open: openSettings('Security & Privacy') },
  {
    name: 'lock-method',
    device: 'pin',
    open: openSettings('Security & Privacy', /^Lock method/),
  },
  {
    name: 'change-pin',
    device: 'pin',
    open: openSettings('Security & Privacy', 'Change PIN code'),
  },
  { name: 'custom-networks', device: 'pin', open: openCustomNetworks },
  { name: 'custom-network-new', device: 'pin', open: openNewNetwork },
  { name: 'internal-mode', device: 'pin', open: openSecret('InternalMode', {}) },
  { name: 'tour', device: 'pin', open: openSecret('Onboarding', {}) },
  ...assetScreens,
  ...dappScreens,
  ...browserScreens,
  ...notificationScreens,
  ...firstPartyScreens,
  ...buyScreens,
  ...swapScreens,
  ...legacyScreens,
  ...zivederScreens,
  ...cloudScreens,
];
