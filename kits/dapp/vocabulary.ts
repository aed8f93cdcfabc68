// Names of methods and actions. Don't change the values: Kestrel's web pages use the same ones.

export const RPC_METHODS = {
  SEND_TRANSACTION: 'eth_sendTransaction',
  SIGN: 'eth_sign',
  PERSONAL_SIGN: 'personal_sign',
  SIGN_TYPED_DATA: 'eth_signTypedData',
  SIGN_TYPED_DATA_V4: 'eth_signTypedData_v4',
  AUTHENTICATE: 'wallet_authenticate',
  REQUEST_PAGE: 'kestrel_requestPage',
  GET_CUSTOM_DATA: 'kestrel_getCustomData',
  EXEC_CUSTOM_ACTION: 'kestrel_execCustomAction',
} as const;

/** The signing methods. Each call needs the user's approval. */
export const NEED_APPROVAL_METHODS: readonly string[] = [
  RPC_METHODS.SEND_TRANSACTION,
  RPC_METHODS.SIGN,
  RPC_METHODS.PERSONAL_SIGN,
  RPC_METHODS.SIGN_TYPED_DATA,
  RPC_METHODS.SIGN_TYPED_DATA_V4,
];

/** How a dApp reached the wallet. */
export const ConnectMethod = {
  QR_CODE: 'qr_code',
  DEEP_LINK: 'deep_link',
  INJECTED: 'injected',
} as const;
export type ConnectMethod = (typeof ConnectMethod)[keyof typeof ConnectMethod];

/** Whether a dApp is connected by WalletConnect or as a page in the wallet's browser. */
export const SessionType = { WALLET_CONNECT: 'walletconnect', INJECTED: 'injected' } as const;
export type SessionType = (typeof SessionType)[keyof typeof SessionType];

/** Actions that only Kestrel's own pages may request. The app handles them without an approval sheet. */
const FirstPartyActionType = {
  CUSTOM: 'custom',
  GET_CUSTOM_DATA: 'get_custom_data',
  EXEC_CUSTOM_ACTION: 'exec_custom_action',
} as const;
export type FirstPartyActionType = (typeof FirstPartyActionType)[keyof typeof FirstPartyActionType];

export const ActionType = {
  SESSION_REQUEST: 'session_request',
  SIGN_MESSAGE: 'sign_message',
  SIGN_TYPED_DATA: 'sign_typed_data',
  SIGN_TRANSACTION: 'sign_transaction',
  ADD_CHAIN: 'add_chain',
  SWITCH_CHAIN: 'switch_chain',
  AUTHENTICATE: 'authenticate',
  ...FirstPartyActionType,
} as const;
export type ActionType = (typeof ActionType)[keyof typeof ActionType];

export const ActionStatus = {
  PENDING: 'pending',
  APPROVED: 'approved',
  REJECTED: 'rejected',
} as const;
export type ActionStatus = (typeof ActionStatus)[keyof typeof ActionStatus];

/** Data that Kestrel's pages can request. */
export const CustomDataType = {
  MOBILE_BOOKMARK: 'mobile_bookmark',
  MOBILE_SKIP_PRODUCT_DETAILS: 'mobile_skip_product_details',
  MOBILE_OAUTH2_RESULT: 'mobile_oauth2_result',
} as const;

/** Actions that Kestrel's pages can trigger. */
export const ExecutableActionType = {
  MOBILE_ADD_BOOKMARK: 'mobile_add_bookmark',
  MOBILE_REMOVE_BOOKMARK: 'mobile_remove_bookmark',
  MOBILE_SHARE: 'mobile_share',
  MOBILE_ADD_TO_HISTORY: 'mobile_add_to_history',
  SEND_TRACKING_EVENT: 'send_tracking_event',
  MOBILE_SET_SKIP_PRODUCT_DETAILS: 'mobile_set_skip_product_details',
  MOBILE_ADD_EVENT_CALENDAR: 'mobile_add_event_calendar',
} as const;

/** The platforms at which Kestrel's pages can ask the user to sign in. */
export const OAuth2Platform = { X: 'x', DISCORD: 'discord' } as const;
export const OAuth2ResultType = {
  SUCCESS: 'success',
  ERROR: 'error',
  CANCELED: 'canceled',
} as const;
