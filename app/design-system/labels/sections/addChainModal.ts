export const addChainModal = { title: '{0} would like to add a new network' };
