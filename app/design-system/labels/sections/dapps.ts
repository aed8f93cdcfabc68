export const walletConnect = {
  requestTimeout: 'Request timeout',
  stillConnecting: 'Still connecting. Please check your internet connection.',
  failedToConnect: 'Failed to establish connection',
  notResponding: "The dApp isn't responding. Let it show a new code.",
  failedToSignIn: 'Something went wrong. Please try again.',
  failed: 'Internal error',
  invalidNamespaces: 'Invalid requiredNamespaces',
  otherNamespaces: 'Non-conforming namespaces',
  otherChains: 'Proposed chains are not supported',
  unknownPeer: 'clientMetadata not found',
  notStored: 'Nothing was sent. This device may be full. Free up some space.',
  /** Sent to the dApp. */
  interrupted: 'The wallet closed while sending. Check its Activity before you try again.',
};

export const connectedDApps = {
  title: 'Connected dApps',
  activeOn: 'Active on {0}',
  disconnect: 'Disconnect',
  disconnectAll: 'Disconnect all',
  failed: "Couldn't disconnect. Try again.",
  ask: {
    title: 'Are you sure?',
    one: 'You are about to disconnect this dApp for all addresses. Do you still want to disconnect it?',
    all: 'You are about to disconnect all dApps for all addresses. Do you still want to disconnect it?',
    no: 'No',
    yes: 'Yes',
  },
};

export const wcSessionRequest = {
  title: 'Connect Request',
  viewInfo: 'View connect info',
  buttonCancel: 'Cancel',
  buttonConnect: 'Connect',
  buttonBack: 'Back',
  buttonProceed: 'Proceed anyway (unsafe)',
  permissions: {
    sectionTitle: 'Permissions',
    balanceAndActivity: 'View your wallet balance & activity',
    signTransaction: 'Request approval for transactions',
  },
};

export const approvedAccounts = { sectionTitle: 'wallet' };

export const connectUnsafeConfirmation = {
  title: 'Do you want to continue',
  description: 'Yes, I understand the risks of connecting to this site.',
  connectButton: 'Connect',
  cancelButton: 'Cancel',
};

export const signMessageModal = {
  preview: 'Preview Message',
  title: 'Sign Message',
  details: 'Details',
  requestTo: 'Request to',
  signsIn: 'This signs you in to {0}.',
  signsInElsewhere:
    'This signs you in to {0}, not to this site. This site could then act there as you.',
  buttonRaw: 'Raw',
  buttonFormatted: 'Formatted',
  buttonSign: 'Sign',
  buttonCancel: 'Cancel',
};

export const signTransactionModal = {
  title: 'Preview Transaction',
  contract: 'Contract Interaction',
  note: 'Take a moment to review the above carefully. Once confirmed, your transaction is irreversible',
  waiting: 'Waiting for the network…',
  inSufficientFund: 'Insufficient fund for transaction fee!',
  buttonSign: 'Confirm',
  buttonCancel: 'Cancel',
};

export const activeAccountMismatch = {
  title: 'Switch address?',
  description:
    'This dApp is requesting a signature from another address. Would you like to switch to requested address?',
  no: 'No',
  yes: 'Yes',
};

export const switchChainModal = {
  title: '{0} would like to switch network',
  description: 'This will switch the current network within Kestrel Wallet to another network',
  cancelButton: 'Cancel',
  switchButton: 'Switch network',
};

export const addChainModal = {
  title: '{0} would like to add a new network',
  description:
    'Unfortunately, we do not support adding new networks at the moment. Please continue using Ethereum, BSC, Kestrel Network, and Polygon only.',
  gotchaButton: 'Gotcha!',
};

export const backToDAppModal = {
  connected: 'Connected',
  confirmed: 'Confirmed',
  description: 'You can go back to the dApp now',
  button: 'Gotcha!',
};

export const chainsNotEnabledModal = {
  unnamed: 'Unknown',
  notEnabled: {
    title: '{0} would like to enable {1}',
    one: 'This networks is currently inactive. Please visit Settings and activate it.',
    several: 'Those network are currently inactive. Please visit Settings and activate them.',
    button: 'Go to Settings',
  },
  notSupported: {
    title: 'Connection failed :(',
    button: 'Gotcha!',
    description: '{0} is requesting to connect with unsupported chains. Please use {1} only.',
  },
};

const security = 'Security risk';

const risks = {
  title: 'Potential risks:',
  entries: ['Theft of recovery phrase or password', 'Phishing attacks', 'Fake tokens or scams'],
};

const banned =
  'This domain is on our blacklist, we have banned this dApp from interacting with your wallet.';
const abnormal =
  'We have detected abnormal activity with this dApp and are investigating with the partner. In the meantime, we advise against interacting with this dApp.';
const flagged = 'This domain is flagged as malicious and can be harmful.';

export const trustedDomains = {
  unknown: 'Unknown site',
  maliciousNotice: {
    threat: { title: security, description: banned, risks },
    partner: { title: 'Security Risk', description: abnormal, risks },
    community: { title: 'Security Risk', description: flagged, risks },
  },
  poweredBy: 'Protected by',
  internal: { title: 'Quill', description: 'dApps or games developed by Brindle team' },
  partner: {
    title: 'Quill’s friend',
    description: 'dApps or games developed by Brindle business partners',
  },
  verifiedCommunity: {
    title: "Verified Community's dApp",
    description: 'dApps or games developed by the community',
  },
  community: {
    title: "Community's dApp",
    description: 'dApps or games developed by the community',
  },
  threat: {
    title: 'Known security risk',
    description: banned,
  },
  malicious: {
    partner: {
      title: security,
      description: abnormal,
    },
    community: {
      title: security,
      description: flagged,
    },
  },
};

/** The fields of a message that signs the user in to a site (EIP-4361). */
export const siwe = {
  domain: 'Domain',
  address: 'Address',
  statement: 'Statement',
  uri: 'URI',
  version: 'Version',
  chainId: 'Chain ID',
  nonce: 'Secret Code (Nonce)',
  issuedAt: 'Issued At',
  expirationTime: 'Expiration Time',
  notBefore: 'Not Before',
  requestId: 'Request ID',
  resources: 'Resources',
};

export const switchApprovedAccountsModal = { title: 'Switch wallet', switched: 'Switched to {0}' };
