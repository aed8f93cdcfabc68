export const walletConnect = { requestTimeout: 'Request timeout' };

export const connectedDApps = { activeOn: 'Active on {0}' };

export const switchChainModal = { title: '{0} would like to switch network' };

export const addChainModal = { title: '{0} would like to add a new network' };

export const chainsNotEnabledModal = {
  notEnabled: { title: '{0} would like to enable {1}' },
  notSupported: {
    description: '{0} is requesting to connect with unsupported chains. Please use {1} only.',
  },
};

const security = 'Security risk';

export const trustedDomains = {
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
    description:
      'This domain is on our blacklist, we have banned this dApp from interacting with your wallet.',
  },
  malicious: {
    partner: {
      title: security,
      description:
        'We have detected abnormal activity with this dApp and are investigating with the partner. In the meantime, we advise against interacting with this dApp.',
    },
    community: {
      title: security,
      description: 'This domain is flagged as malicious and can be harmful.',
    },
  },
};

/** The fields of a message by which one signs in to a site (EIP-4361). */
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
