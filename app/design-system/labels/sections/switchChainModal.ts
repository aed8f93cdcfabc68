/**
 * Supplies a title whose {0} names who asks for the switch.
 */
export const switchChainModal = { title: '{0} would like to switch network' };
