export const selectNetworkModal = { title: 'Switch network', doneButton: 'Done' };

export const activeNetworks = {
  title: 'Active Networks',
  all: 'All',
  btsTitle: 'Select Active Networks',
  kestrelNetwork: 'Kestrel Network',
  activeAlways: 'ALWAYS ACTIVE',
};
