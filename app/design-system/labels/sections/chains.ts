export const selectNetworkModal = { title: 'Switch network', doneButton: 'Done' };

export const activeNetworks = {
  btsTitle: 'Select Active Networks',
  kestrelNetwork: 'Kestrel Network',
  activeAlways: 'ALWAYS ACTIVE',
};

export const customRpc = { screenTitle: 'Custom RPC' };

export const addEditCustomRpc = {
  chainId: { notMatchError: 'The RPC URL you have entered returned a different chain ID ({0})' },
  screenTitle: { add: 'Add Custom RPC' },
};
