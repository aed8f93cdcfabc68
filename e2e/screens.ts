import { expect, type Page } from '@playwright/test';
import { CROESUS, CROESUS_MNEMONIC } from '../sandbox/chains/croesus.ts';
import { ALICE, MALLORY, MNEMONIC } from '../sandbox/chains/worldMap.ts';
import type { SandboxClient } from '../sandbox/client.ts';
import { dappScreens } from './dappScreens.ts';
import { choosePin, typePin } from './onScreen.ts';
import { chooseRecipient } from './payment.ts';
import { reach } from './reach.ts';
import { pageUrl } from './startWorld.ts';
import type { DeviceLock } from './storeWallet.ts';

export interface Screen {
  /** The picture's file name. */
  name: string;
  /** One that has never seen the wallet, when left out. */
  device?: DeviceLock;
  /** What the device holds; the sandbox's test phrase, when left out. */
  phrase?: string;
  /** It is pictured while it waits for an answer. */
  isLoading?: true;
  /** Those that its server causes. */
  expectedErrors?: RegExp[];
  /** What to do on the device until the screen shows. */
  open?(wallet: Page, sandbox: SandboxClient): Promise<void>;
}

/** Nobody has sent anything to its addresses. */
const EMPTY_MNEMONIC =
  'legal winner thank year wave sausage worth useful legal winner thank yellow';

const press = (wallet: Page, name: string | RegExp) =>
  wallet.getByRole('button', { name, exact: true }).click();

/** Presses one button after another, the first on the introduction. */
const pressAll =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    for (const name of names) await press(wallet, name);
    // The next screen slides in.
    await wallet.waitForTimeout(500);
  };

/** Leads to a page of the introduction. */
const pressDot = (page: number) => async (wallet: Page) => {
  const dots = wallet.getByRole('slider');
  await dots.click({ position: { x: 16 * page - 8, y: 4 } });
  await expect(dots).toHaveAttribute('aria-valuenow', String(page));
  await wallet.waitForTimeout(500);
};

const toWelcome = 'Close';
const toNewWallet = [toWelcome, 'Create new wallet'];
const toFirstLock = [...toNewWallet, 'Create with Seed Phrase'];
const toPin = [...toFirstLock, 'Use PIN code instead'];

const toImport = [toWelcome, 'Add existing wallet', /^Import wallet/];

async function discoverAddresses(wallet: Page) {
  await pressAll(...toImport)(wallet);
  await wallet.getByRole('textbox').fill(MNEMONIC);
  await press(wallet, 'Continue');
  await press(wallet, 'View more');
}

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
  await wallet.evaluate(name => localStorage.removeItem(`credential:${name}`), service);
  await wallet.reload();
  await wallet.getByRole('alert').waitFor();
};

async function openHome(wallet: Page) {
  await typePin(wallet);
  await wallet.getByRole('heading', { name: 'Portfolio' }).waitFor();
}

/** Kestrel Mainnet and Ethereum. */
async function openHomeOfTwoNetworks(wallet: Page) {
  await wallet.goto(pageUrl('services'));
  await openHome(wallet);
  await wallet.evaluate(() => {
    const { store, updateActiveNetworks } = globalThis.walletServices;
    return store.dispatch(updateActiveNetworks({ activeChainConfigIds: ['2020', '1'] }));
  });
}

/** One of the networks has stopped to answer. */
async function openPartialHome(wallet: Page, sandbox: SandboxClient) {
  await openHomeOfTwoNetworks(wallet);
  await wallet.getByText('WBTC').hover();
  await sandbox.changeSettings({ silentChains: [1] });
  await wallet.mouse.wheel(0, -400);
  await wallet.getByText('The chain is silent').waitFor();
}

/** The button over its list comes last. */
async function openWholeHome(wallet: Page) {
  await openHome(wallet);
  await wallet.getByRole('button', { name: 'Manage tokens' }).click({ trial: true });
}

async function openMaskedHome(wallet: Page) {
  await openHome(wallet);
  await wallet.getByRole('switch', { name: 'Show balances' }).click();
}

async function openLoadingHome(wallet: Page, sandbox: SandboxClient) {
  await sandbox.addFault('/manager/proxy/v3/public/portfolio', { delayMs: 60_000 });
  await openHome(wallet);
  await wallet.waitForTimeout(1000);
}

const openWallets =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await wallet.getByRole('heading', { name: 'Portfolio' }).waitFor();
    await pressAll(/0x\w{40}/, 'Add & Manage Wallets', ...names)(wallet);
  };
const openTokens = async (wallet: Page) => {
  await openHome(wallet);
  await press(wallet, 'Send');
  await wallet.getByRole('heading', { name: /^Which token|^No token/ }).waitFor();
  await wallet.waitForTimeout(500);
};

/** With people that something was sent to before. */
async function openRecipients(wallet: Page) {
  await wallet.goto(pageUrl('services'));
  await openTokens(wallet);
  await wallet.evaluate(
    addresses => {
      const { store, recordRecentRecipient } = globalThis.walletServices;
      for (const [recordAt, address] of addresses.entries()) {
        store.dispatch(recordRecentRecipient({ address, recordAt }));
      }
    },
    [ALICE, CROESUS, MALLORY],
  );
  await wallet.getByText('Marsh Harrier Governance Token').filter({ visible: true }).click();
  await expect(wallet.getByRole('textbox', { name: 'To KNS or Address' })).toBeFocused();
}

const nameRecipient = (name: string) => async (wallet: Page) => {
  await openRecipients(wallet);
  await wallet.getByRole('textbox', { name: 'To KNS or Address' }).fill(name);
};

async function openOwnAddresses(wallet: Page) {
  await openRecipients(wallet);
  await press(wallet, 'Contacts');
  await wallet.waitForTimeout(500);
}

const openAmount = (amount: string) => async (wallet: Page) => {
  await openHome(wallet);
  await chooseRecipient(wallet);
  await wallet.waitForTimeout(500);
  await wallet.keyboard.type(amount);
};

async function openPreview(wallet: Page) {
  await openAmount('1.25')(wallet);
  await press(wallet, 'Preview');
  await wallet.getByRole('heading', { name: 'Preview Transaction' }).waitFor();
  await wallet.waitForTimeout(1500);
}

/** A harmful payment, as its scan says. */
async function openBlockedPreview(wallet: Page, sandbox: SandboxClient) {
  const reason = 'known_drainer';
  const description = 'The recipient has taken the funds of many accounts.';
  const verdict = { result_type: 'malicious', reason, description } as const;
  await sandbox.changeSettings({ verdict });
  await openPreview(wallet);
}

const openDeposit = async (wallet: Page) => {
  await openHome(wallet);
  await press(wallet, 'Deposit');
  await wallet.getByRole('img', { name: 'QR code of your address' }).waitFor();
  await wallet.waitForTimeout(500);
};

const openDepositTab = (name: string) => async (wallet: Page) => {
  await openDeposit(wallet);
  await wallet.getByText(name, { exact: true }).click();
  await wallet.waitForTimeout(500);
};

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
  await wallet.keyboard.type('1234567.123456789');
};

const openReceivedCode = async (wallet: Page) => {
  await openReceivedAmount(wallet);
  await pressAll('Enter amount')(wallet);
};

const openScanner = async (wallet: Page) => {
  await openHome(wallet);
  await press(wallet, 'Scan');
  await wallet.getByText('Camera access needed').waitFor();
  await wallet.waitForTimeout(500);
};
/** A history with every kind of entry. */
async function openActivity(wallet: Page, sandbox: SandboxClient) {
  await sandbox.changeSettings({ pastActivities: { [ALICE]: 8 } });
  await wallet.getByRole('tab', { name: 'Activity' }).click();
  await wallet.getByRole('button', { name: /^Swap/ }).waitFor();
}

async function openActivityDetails(wallet: Page, sandbox: SandboxClient) {
  await openActivity(wallet, sandbox);
  await press(wallet, /^Swap/);
  // The way to the explorer comes last.
  await wallet.waitForTimeout(1500);
}

/** Opens a token of the home screen, which may be far down in its list. */
const openToken = (symbol: string) => async (wallet: Page) => {
  await openHome(wallet);
  const row = wallet.getByRole('button', { name: new RegExp(`^${symbol}`) });
  await wallet.getByRole('listitem').first().hover();
  while (!(await row.isVisible())) {
    await wallet.mouse.wheel(0, 300);
    await wallet.waitForTimeout(200);
  }
  await row.click();
  await wallet.getByText('Your balance').waitFor();
  await wallet.waitForTimeout(1500);
};

const PRICES = '/manager/proxy/v3/public/tokens/price/chart';
const TOKEN_INFO = '/manager/proxy/v3/public/tokens';

/** A token of which the server tells nothing at the moment. */
async function openFailedToken(wallet: Page, sandbox: SandboxClient) {
  for (const path of [PRICES, TOKEN_INFO]) await sandbox.addFault(path, { status: 503 });
  await openToken('MDW')(wallet);
}

async function openLoadingToken(wallet: Page, sandbox: SandboxClient) {
  await sandbox.addFault(TOKEN_INFO, { delayMs: 60_000 });
  await openToken('MDW')(wallet);
}

/** With a finger on its chart. */
async function openTouchedToken(wallet: Page) {
  await openToken('MDW')(wallet);
  await wallet.getByRole('img', { name: 'Price chart' }).hover();
  await wallet.mouse.down();
  await wallet.waitForTimeout(500);
}

/** Its transfers, below the small title. */
async function openTokenTransfers(wallet: Page, sandbox: SandboxClient) {
  await sandbox.changeSettings({ pastActivities: { [CROESUS]: 20 } });
  await openToken('KEL')(wallet);
  await wallet.mouse.wheel(0, 700);
  await wallet.waitForTimeout(1000);
}

async function openLongToken(wallet: Page) {
  await openToken('MARSHGOV')(wallet);
  await wallet.mouse.wheel(0, 60);
  await wallet.waitForTimeout(500);
}

const openTokenChoice =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await openWholeHome(wallet);
    await pressAll('Manage tokens', ...names)(wallet);
  };

const openCollectionChoice =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await openWholeHome(wallet);
    await wallet.getByRole('tab', { name: 'Collections' }).click();
    await pressAll('Manage NFTs', ...names)(wallet);
  };

const COLLECTIONS = '/manager/proxy/v3/public/portfolio/balance/nft-collections';
const PIECES = '/manager/proxy/v3/public/2020/portfolio/balance/nft-collections';

/** Shows the home screen's collections, and presses the buttons that lead on from there. */
async function showCollections(wallet: Page, sandbox: SandboxClient, names: (string | RegExp)[]) {
  // One piece's picture is missing, which the browser would tell as an error.
  await sandbox.addFault('/images/odd/missing.png', { json: {} });
  await wallet.getByRole('tab', { name: 'Collections' }).click();
  await pressAll(...names)(wallet);
  // Pictures fade in, and one that is missing is asked for three times.
  await wallet.waitForTimeout(names.length > 0 ? 5000 : 1000);
}

const openCollections =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    await openWholeHome(wallet);
    await showCollections(wallet, sandbox, names);
  };

/** Opens them while the server does what the fault says. */
const openFaultyCollections =
  (path: string, fault: Parameters<SandboxClient['addFault']>[1], ...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    await sandbox.addFault(path, fault);
    await openCollections(...names)(wallet, sandbox);
  };

async function hideCollections(wallet: Page) {
  await openCollectionChoice()(wallet);
  const toggles = wallet.getByRole('switch');
  await toggles.first().waitFor();
  for (const toggle of await toggles.all()) await toggle.click();
  await press(wallet, 'Back');
  await wallet.getByText("You've turned off all NFTs").waitFor();
  await wallet.waitForTimeout(500);
}

const openEthereumCollections =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page, sandbox: SandboxClient) => {
    await openHomeOfTwoNetworks(wallet);
    await showCollections(wallet, sandbox, names);
  };

async function openWatchedPiece(wallet: Page, sandbox: SandboxClient) {
  await openWallets('Import Existing Wallet', /^Watch an address/)(wallet);
  await wallet.getByRole('textbox').fill(CROESUS);
  await press(wallet, 'Add');
  await wallet.getByText('This is a view-only wallet').waitFor();
  await showCollections(wallet, sandbox, [/^Odd Birds/, 'Vector']);
}

/** Opens the settings, and presses the buttons that lead on from there. */
const openSettings =
  (...names: (string | RegExp)[]) =>
  async (wallet: Page) => {
    await openHome(wallet);
    await pressAll('Settings', ...names)(wallet);
  };

async function openOwnNetworks(wallet: Page) {
  await openSettings('Developer Settings')(wallet);
  await wallet.getByRole('switch', { name: 'Enable Dev-mode' }).click();
  await press(wallet, 'Custom RPC');
  await wallet.getByRole('switch', { name: 'Enable Custom RPC' }).click();
  await wallet.getByRole('button', { name: 'Add more' }).waitFor();
  await wallet.waitForTimeout(500);
}

/** Fills the form in by the address of a network that the wallet knows. */
async function openNewNetwork(wallet: Page) {
  await openOwnNetworks(wallet);
  await press(wallet, 'Add more');
  await wallet
    .getByRole('textbox', { name: 'New RPC URL' })
    .fill('http://localhost:8082/chains/1/rpc');
  await expect(wallet.getByRole('textbox', { name: 'Chain ID' })).toHaveValue('1');
  await wallet.waitForTimeout(500);
}

/** Opens a screen above the home screen, and presses the buttons that lead on from it. */
const openSecret =
  (route: string, params: object, ...buttons: string[]) =>
  async (wallet: Page) => {
    await openHome(wallet);
    const navigation = await reach(wallet, 'navigation');
    await navigation.evaluate((main, target) => main.navigate(target.route, target.params), {
      route,
      params,
    });
    for (const name of buttons) {
      await press(wallet, name);
      if (name === 'Proceed') await typePin(wallet);
    }
    await wallet.waitForTimeout(500);
  };
const openKey = (...buttons: string[]) =>
  openSecret('PrivateKey', { address: '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266' }, ...buttons);

export const screens: Screen[] = [
  { name: 'introduction-1', open: pressAll() },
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
      await wallet.waitForTimeout(600);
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
      await wallet.waitForTimeout(500);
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
    async open(wallet) {
      await createWallet(wallet);
      await press(wallet, 'View Wallet');
      await wallet.getByRole('heading', { name: 'Backup your Wallet' }).waitFor();
      await wallet.waitForTimeout(600);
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
  { name: 'own-networks', device: 'pin', open: openOwnNetworks },
  { name: 'own-network-new', device: 'pin', open: openNewNetwork },
  { name: 'internal-mode', device: 'pin', open: openSecret('InternalMode', {}) },
  { name: 'tour', device: 'pin', open: openSecret('Onboarding', {}) },
  { name: 'token-details', device: 'pin', phrase: CROESUS_MNEMONIC, open: openToken('MDW') },
  {
    name: 'token-details-touched',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTouchedToken,
  },
  {
    name: 'token-details-unpriced',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openToken('EGG'),
  },
  { name: 'token-details-long', device: 'pin', phrase: CROESUS_MNEMONIC, open: openLongToken },
  {
    name: 'token-details-failed',
    device: 'pin',
    expectedErrors: [/status of 503/],
    open: openFailedToken,
  },
  { name: 'token-details-loading', device: 'pin', isLoading: true, open: openLoadingToken },
  {
    name: 'token-details-transfers',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTokenTransfers,
  },
  { name: 'coin-details', device: 'pin', open: openToken('KEL') },
  { name: 'manage-tokens', device: 'pin', phrase: CROESUS_MNEMONIC, open: openTokenChoice() },
  {
    name: 'manage-tokens-failed',
    device: 'pin',
    async open(wallet, sandbox) {
      await sandbox.addFault('/manager/proxy/v3/public/portfolio', { malformed: true });
      await openTokenChoice()(wallet);
    },
  },
  {
    name: 'manage-tokens-edit',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openTokenChoice('Edit'),
  },
  {
    name: 'manage-tokens-found',
    device: 'pin',
    async open(wallet) {
      await openTokenChoice()(wallet);
      await wallet.getByTestId('idSearchOrAddToken').fill('ro');
      await wallet.getByRole('switch', { name: 'RBN' }).waitFor();
    },
  },
  {
    name: 'manage-nfts',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollectionChoice(),
  },
  {
    name: 'manage-nfts-edit',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollectionChoice('Edit'),
  },
  {
    name: 'manage-nfts-empty',
    device: 'pin',
    phrase: EMPTY_MNEMONIC,
    open: openCollectionChoice(),
  },
  { name: 'collections', device: 'pin', phrase: CROESUS_MNEMONIC, open: openCollections() },
  { name: 'collections-empty', device: 'pin', phrase: EMPTY_MNEMONIC, open: openCollections() },
  { name: 'collections-hidden', device: 'pin', phrase: CROESUS_MNEMONIC, open: hideCollections },
  {
    name: 'collections-networks',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openEthereumCollections(),
  },
  {
    name: 'collections-loading',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    isLoading: true,
    open: openFaultyCollections(COLLECTIONS, { delayMs: 60_000 }),
  },
  {
    name: 'collections-failed',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openFaultyCollections(COLLECTIONS, { malformed: true }),
  },
  {
    name: 'collection',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/),
  },
  {
    name: 'collection-folded',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    async open(wallet, sandbox) {
      await openCollections(/^Odd Birds/)(wallet, sandbox);
      await wallet.getByRole('button', { name: 'Vector' }).hover();
      await wallet.mouse.wheel(0, 240);
      await wallet.waitForTimeout(5000);
    },
  },
  {
    name: 'collection-loading',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    isLoading: true,
    open: openFaultyCollections(PIECES, { delayMs: 60_000 }, /^Odd Birds/),
  },
  {
    name: 'collection-failed',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openFaultyCollections(PIECES, { malformed: true }, /^Odd Birds/),
  },
  {
    name: 'nft',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Vector'),
  },
  {
    name: 'nft-ethereum',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openEthereumCollections(/^Signal Flags/, 'Signal Flags #1'),
  },
  {
    name: 'nft-film',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Film'),
  },
  {
    name: 'nft-missing',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    open: openCollections(/^Odd Birds/, 'Missing'),
  },
  {
    name: 'nft-traits',
    device: 'pin',
    phrase: CROESUS_MNEMONIC,
    async open(wallet, sandbox) {
      await openCollections(/^Odd Birds/)(wallet, sandbox);
      await wallet.getByRole('button', { name: 'Vector' }).hover();
      await wallet.mouse.wheel(0, 600);
      await pressAll('Traits')(wallet);
      await wallet.getByText('Properties').hover();
      await wallet.mouse.wheel(0, 2000);
      await wallet.waitForTimeout(500);
    },
  },
  { name: 'nft-watched', device: 'none', open: openWatchedPiece },
  {
    name: 'add-nft-refused',
    device: 'pin',
    async open(wallet) {
      await openCollectionChoice('Add a collection by its address')(wallet);
      await wallet.getByRole('textbox', { name: 'Address' }).fill(ALICE);
      await wallet.getByRole('textbox', { name: 'Token ID' }).fill('1');
      await press(wallet, 'Import');
      await wallet.getByText('Collection standard not supported').waitFor();
      await wallet.waitForTimeout(500);
    },
  },
  {
    name: 'add-token-refused',
    device: 'pin',
    async open(wallet) {
      await openTokenChoice()(wallet);
      await wallet.getByTestId('idIconAddCustom').click();
      await wallet.getByRole('textbox', { name: 'Address' }).fill(ALICE);
      await wallet.getByRole('textbox', { name: 'Decimals' }).fill('1.5');
      await wallet.getByText('Token address is invalid').waitFor();
    },
  },
  {
    name: 'add-token',
    device: 'pin',
    async open(wallet) {
      await openTokenChoice()(wallet);
      await wallet.getByTestId('idIconAddCustom').click();
      await wallet.waitForTimeout(500);
    },
  },
  ...dappScreens,
];
