export const webView = {
  invalidUrl: 'Invalid url',
  notSupported: 'Your device does not support in-app browser',
};

export const browser = {
  invalidUrl: 'Invalid URL',
  bookmarkAdded: 'Bookmark added',
  bookmarkRemoved: 'Bookmark removed',
};

export const browserError = {
  title: 'Error loading page',
  domain: 'Domain:',
  errorCode: 'Error Code:',
  refresh: 'Refresh',
};

export const restrictedDApps = {
  title: 'Sorry!',
  description: 'You cannot access this page.',
  pageTitle: 'Sorry, You cannot access this page',
};

export const blockedDApp = {
  name: 'Kestrel Bridge',
  title: 'Apologies, the Kestrel Bridge is\ncurrently not supported',
  description:
    'Kestrel Bridge is currently not supported on this app, please use this dApp with Kestrel Wallet extension',
  gotcha: 'Gotcha',
};

export const openPages = {
  title: 'Open pages',
  empty: {
    title: 'Your pages open here',
    description:
      'Tap or scan a link to a dApp. Its page opens in this tab and can connect to your wallet.',
  },
};
