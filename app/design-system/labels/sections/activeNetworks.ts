export const activeNetworks = {
  btsTitle: 'Select Active Networks',
  kestrelNetwork: 'Kestrel Network',
  activeAlways: 'ALWAYS ACTIVE',
};
