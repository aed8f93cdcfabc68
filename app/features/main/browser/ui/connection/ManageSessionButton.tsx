interface ManageSessionButtonProps {
  /** Of the page in front. */
  url?: string;
  /** Called before the sheet opens. */
  onPress: () => void;
}

/** Shows with which account and on which network the page in front works, and opens the sheet that changes it. */
export function ManageSessionButton(_props: ManageSessionButtonProps) {
  return null;
}
