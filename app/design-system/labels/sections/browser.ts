export const webView = { invalidUrl: 'Invalid url' };
