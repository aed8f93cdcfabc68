interface TabManageButtonProps {
  /** Gives the address bar the focus, so that the next address opens a tab. */
  onPress: () => void;
}

/** Counts the open tabs and opens their sheet. */
export function TabManageButton(_props: TabManageButtonProps) {
  return null;
}
