export const webView = { invalidUrl: 'Invalid url' };

export const browser = {
  invalidUrl: 'Invalid URL',
  bookmarkAdded: 'Bookmark added',
  bookmarkRemoved: 'Bookmark removed',
};
