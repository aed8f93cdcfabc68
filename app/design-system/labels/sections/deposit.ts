export const receiveScreen = {
  warning: 'Please use this address for receiving tokens\nand NFTs on {0} only',
  buyTokenWith: 'Buy {0} with ...',
};
