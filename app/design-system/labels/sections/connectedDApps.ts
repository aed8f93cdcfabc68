export const connectedDApps = { activeOn: 'Active on {0}' };
