export const webView = {
  invalidUrl: 'Invalid url',
  notSupported: 'Your device does not support in-app browser',
};

export const browser = {
  invalidUrl: 'Invalid URL',
  bookmarkAdded: 'Bookmark added',
  bookmarkRemoved: 'Bookmark removed',
  untitled: 'Untitled',
};

export const browserError = {
  title: 'Error loading page',
  offline: 'You’re offline. It will load once you’re connected.',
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

export const browserRecents = {
  screenTitle: 'Recents',
  today: 'Today',
  clearQuestion: 'You are about to clear all browsing history. Are you sure you want to proceed?',
  sure: 'Sure',
  empty: { title: 'No recent yet', description: 'Start exploring now' },
};

export const browserBar = {
  placeholder: 'Search dApp or type URL',
  field: 'Address',
  clear: 'Clear address',
  reload: 'Reload page',
  menu: 'Page options',
};

export const browserMenu = {
  bookmark: 'Bookmark',
  undoBookmark: 'Undo Bookmark',
  cannotBookmark: 'Invalid bookmark payload',
  share: 'Share',
  closeTab: 'Close tab',
  disconnect: 'Disconnect app',
  back: 'Previous page',
  forward: 'Next page',
};

export const connectionManagement = {
  title: 'Connection Management',
  walletSection: 'Wallet',
  networkSection: 'Network',
};

export const permissionsModal = {
  title: 'Permissions',
  viewBalance: 'View your wallet balance & activity',
  signTransaction: 'Request approval for transactions',
  gotchaButton: 'Gotcha!',
};

export const browserSearch = {
  placeholder: 'Game, dApp, domain, ...',
  clear: 'Clear search',
  searching: 'Searching',
  nothingFound: 'No result found',
  somethingElse: 'Looking for something else?',
  searchTheWeb: 'Search with Google',
  emptyQuery: 'Invalid query string',
};

export const browserHome = {
  bookmarks: {
    title: 'Bookmarks',
    empty: 'No bookmarks yet. Start exploring now & save\nyour favorites.',
  },
  recents: { title: 'Recents', empty: 'No recents. Start exploring now.' },
  topDApps: { title: 'Top DApps', all: 'All', dapps: 'dApp', games: 'Game' },
};

export const browserBookmarks = {
  screenTitle: 'Bookmarks',
  empty: {
    title: 'No bookmark yet',
    description: 'Start exploring now & save\nyour favorites',
  },
};

export const tabSheet = {
  name: 'Tabs, Recents, Bookmarks',
  openTabs: 'Open tabs: {0}',
  newTab: 'New tab',
  pages: { tabs: 'Tabs', recents: 'Recents', bookmarks: 'Bookmarks' },
  tabs: {
    empty: { title: 'No open tabs', description: 'Start exploring now' },
    close: 'Close {0}',
  },
  closeAll: {
    button: 'Close all',
    question: 'You are about to close all open tabs. Are you sure you want to proceed?',
  },
};

export const firstPartyPages = {
  calendar: {
    question: 'Add this event to calendar?',
    repeats: {
      daily: 'every day',
      weekly: 'every week',
      monthly: 'every month',
      yearly: 'every year',
    },
    added: 'Event added to calendar',
    refused: 'You need to grant calendar permissions to add events',
    failed: 'Failed to add event to calendar',
  },
};

export const discovery = { screenTitle: 'Discovery', search: 'Search', share: 'Share' };

export const rovudAvevov = { screenTitle: 'Bounties', rewards: 'Rewards' };
export const myQuests = { screenTitle: 'My Quests' };
export const myRewards = { screenTitle: 'My Rewards' };

export const littleBrowser = {
  name: 'Web page',
  expand: 'Expand',
  minimize: 'Minimize',
  openOutside: 'Open in external browser',
  noUrl: 'No URL to open',
};
