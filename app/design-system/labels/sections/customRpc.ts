export const customRpc = { screenTitle: 'Custom RPC' };
