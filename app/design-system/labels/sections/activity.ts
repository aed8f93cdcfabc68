export const activity = { sentTo: 'To {0}', receivedFrom: 'From {0}', swapOn: 'On {0}' };
