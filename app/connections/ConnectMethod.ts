/** How a dApp reached the wallet. */
export const ConnectMethod = {
  QR_CODE: 'qr_code',
  DEEP_LINK: 'deep_link',
  INJECTED: 'injected',
} as const;
export type ConnectMethod = (typeof ConnectMethod)[keyof typeof ConnectMethod];
