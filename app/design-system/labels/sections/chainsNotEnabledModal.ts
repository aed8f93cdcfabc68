export const chainsNotEnabledModal = {
  notEnabled: { title: '{0} would like to enable {1}' },
  notSupported: {
    description: '{0} is requesting to connect with unsupported chains. Please use {1} only.',
  },
};
