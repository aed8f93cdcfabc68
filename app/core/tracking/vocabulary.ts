export const TrackingActionType = {
  Click: 'Click',
  KeyPress: 'KeyPress',
  Access: 'Access',
  Noop: 'Noop',
  Scroll: 'Scroll',
  Swipe: 'Swipe',
  Switch: 'Switch',
} as const;
export type TrackingActionType = (typeof TrackingActionType)[keyof typeof TrackingActionType];

/** The feature or control that an event belongs to. Reports are filed under these values. */
export const TrackingCategory = {
  Navigation: 'Navigation',
  Swap: 'Swap',
  Purchase: 'Purchase',
  Onboarding: 'Onboarding',
  Settings: 'Settings',
  Transactions: 'Transactions',
  Accounts: 'Accounts',
  Messages: 'Messages',
  Retention: 'Retention',
  Wallet: 'Wallet',
  Network: 'Network',
  Contact: 'Contact',
  Unlock: 'Unlock',
  Home: 'Home',
  Tracking: 'Tracking',
  MigrateMPC: 'MigrateMPC',
  MigrateSeed: 'MigrateSeed',
  Authenticate: 'Authenticate',
  App: 'App',
  ManageToken: 'ManageToken',
  TokenDetail: 'TokenDetail',
  Send: 'Send',
  Deposit: 'Deposit',
  CopyAddress: 'CopyAddress',
  DApps: 'DApps',
  Activity: 'Activity',
  Notification: 'Notification',
  Sign: 'Sign',
  Quest: 'Quest',
  Filter: 'Filter',
  TakeQuest: 'Take_Quest',
  VerifyCondition: 'Verify_Condition',
  VerifyAction: 'Verify_Action',
  RequestReward: 'Request_Reward',
  ClaimReward: 'Claim_Reward',
  CheckIn: 'Check-in',
  OnGoingFilter: 'On_going_filter',
  PastQuestFilter: 'Past_quest_filter',
  QuestCard: 'Quest_card',
  ContactSupport: 'Contact_support',
  SaveFilter: 'Save_filter',
  Rewards: 'Rewards',
  Cancel: 'Cancel',
  Page: 'page',
  HighlightBanner: 'highlight_banner',
  RecentSite: 'recent_site',
  ViewAllRecent: 'view_all_recent',
  ClearAll: 'clear_all',
  BookmarkSite: 'bookmark_site',
  ViewAllBookmarks: 'view_all_bookmarks',
  TopSite: 'top_site',
  ActiveCategory: 'active_category',
  TabIcon: 'tab_icon',
  RecentIcon: 'recent_icon',
  Done: 'done',
  Add: 'add',
  PopOver: 'pop-over',
  Bookmark: 'bookmark',
  UndoBookmark: 'undo_bookmark',
  Share: 'share',
  ConnectionManagementOption: 'connection_management_option',
  Site: 'site',
  SendTx: 'SendTx',
  FeatureIntro: 'feature_introduction',
  Portfolio: 'Portfolio',
} as const;
export type TrackingCategory = (typeof TrackingCategory)[keyof typeof TrackingCategory];

/** Names an event after its three parts, such as "click_settings_change-pin-lock-method". */
export function formatEvent(
  actionType: TrackingActionType,
  category: TrackingCategory,
  name: string,
): string {
  return [actionType, category, name].map(toKebabCase).join('_');
}

function toKebabCase(text: string): string {
  return text
    .replace(/['’]/g, '')
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/([A-Z])([A-Z][a-z])/g, '$1 $2')
    .split(/[\s_-]+/)
    .filter(Boolean)
    .join('-')
    .toLowerCase();
}
