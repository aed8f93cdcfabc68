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
