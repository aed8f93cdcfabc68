export const addEditCustomRpc = {
  chainId: { notMatchError: 'The RPC URL you have entered returned a different chain ID ({0})' },
  screenTitle: { add: 'Add Custom RPC' },
};
