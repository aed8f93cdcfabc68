interface HomeRecentsProps {
  /** For screens outside the Browser tab: what is pressed opens there. */
  navigateBeforePress?: boolean;
}

/** The last visited sites, as a strip of cards. */
export function HomeRecents(_props: HomeRecentsProps) {
  return null;
}
