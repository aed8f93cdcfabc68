export const receiveScreen = {
  header: 'Your Address',
  copyButton: 'Copy to Clipboard',
  warning: 'Please use this address for receiving tokens and NFTs on {0} only',
  chain: 'Kestrel Network, Ethereum, Polygon, Binance Smart Chain and Arbitrum One',
  shareBtn: 'Share',
  buyTokenWith: 'Buy {0} with ...',
  depositLabel: { QR: 'QR', EXCHANGES: 'Exchanges', ON_RAMP: 'On-Ramp' },
  exchangesDescription:
    'This offers a friendly and hassle-free method to move their digital assets from your cryptocurrency exchange accounts directly to your wallet.',
  exchangeOptions: {
    binance: {
      title: 'Deposit with Binance Pay',
      description: 'Direct transfer from your Binance Exchange account.',
    },
    coinbase: {
      title: 'Deposit with Coinbase Pay',
      description: 'Purchase on-ramp or directly transfer from your Coinbase Exchange account.',
    },
  },
  moreNetworks: 'To deposit multi-chain assets, please select the active networks {0}',
  here: 'here',
  onRampDescription:
    'On-ramp services on Kestrel Wallet simplifies the conversion of traditional money into cryptocurrencies. Making it easier to enter the crypto space.',
  selectAssets: 'Continue selecting assets',
  backup: {
    title: 'Ziveder wallet is not backed up',
    message: 'Backup now to ensure you always have access to funds',
  },
};

export const myQr = {
  network: 'Network',
  expired: 'QR expired',
  expiresIn: 'Expires in',
  regenerate: 'Re-generate',
  remove: 'Remove request',
  copied: 'Address copied',
  save: 'Save',
  setAmount: 'Set amount',
  share: 'Share',
  saved: 'QR code saved to photos',
  disclaimer: 'Please use this address for receiving tokens and NFTs on',
  code: 'QR code of your address',
  wrongDecimals:
    'This token can’t be requested: the amount would be wrong. Share your address instead.',
  requestCode: 'QR code of your payment request',
  photosRefused: {
    title: 'The access to Album is disabled. Please approve the access first.',
    cancel: "Don't Allow",
    settings: 'Settings',
  },
};

export const receiveToken = {
  networkTitle: 'Select Network',
  title: 'Select Receive Token',
  search: 'Search token or paste address…',
  amountTitle: 'Set amount',
  enterAmount: 'Enter amount',
};

export const scanQR = {
  loading: 'Loading',
  invalidData: 'Invalid QR code',
  scanToSendFunds: 'Scan to send funds',
  scanToConnect: 'Scan WalletConnect to connect the site',
  photos: 'Photos',
  flashlight: 'Flashlight',
  showMyQr: 'Show my QR Code',
  noPermission: {
    title: 'Camera access needed',
    description: 'Please enable camera to scan QR codes.',
    settings: 'Open Settings',
  },
  noImage: 'No image selected',
  noCode: 'No QR code found in the image',
  onlyAddress: 'Scan an address for this network.',
};

export const buyToken = {
  title: 'Buy {0}',
  next: 'Next',
  limit: 'Limit:',
  min: 'Min {0}',
  max: 'Max {0}',
  invalid: 'Invalid amount',
  tooPrecise: 'Only allow up to {0} digit(s) in decimal',
  noDecimals: 'No decimal digit is allowed',
  failed: 'Something went wrong, please try again latero',
  noProvider: 'Sorry, there’s no provider available',
  fee: 'Fee: {0}\u00a0{1}',
  currency: 'Currency',
  selectProvider: 'Select Provider',
  bestRate: 'Best rate',
};

export const rampNotice = {
  title: 'Before you continue',
  text: "Don't invest unless you're prepared to lose all the money you invest. This is a high-risk investment and you should not expect to be protected if something goes wrong.",
  learnMore: 'Take 2 mins to learn more.',
  buy: 'Buy now with Ramp',
};

export const depositAssets = {
  title: 'Select Asset',
  none: 'No Assets Available',
  success: 'Deposit successfully',
  cancelled: 'Deposit cancelled',
  failed: 'Deposit failed',
  tryAgain: 'Try again',
  later: 'Later',
  binance: {
    title: 'Binance Pay is out of service',
    message:
      'Apologies, but our service provider is currently unavailable. You can try again now or later.',
  },
  coinbase: {
    title: 'Coinbase is out of service',
    message:
      'Apologies, but our service provider is currently unavailable. You can try again now or come back later.',
  },
};
