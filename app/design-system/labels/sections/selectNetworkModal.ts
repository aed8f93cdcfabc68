/**
 * Supplies the title and closing button of the network switcher.
 */
export const selectNetworkModal = { title: 'Switch network', doneButton: 'Done' };
