/** The URL schemes that a web page may hand to the system when the server names none. */
export const ALLOWED_PROTOCOLS_TO_DEEPLINK = ['itms-appss:', 'tg:'];

/** Never loaded in the app's web views: they would verify the wallet's own domain for a page. */
export const BLOCKED_HOSTNAMES = ['verify.walletconnect.com', 'verify.walletconnect.org'];
