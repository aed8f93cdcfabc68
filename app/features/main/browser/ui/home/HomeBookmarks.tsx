interface HomeBookmarksProps {
  /** For screens outside the Browser tab: what is pressed opens there. */
  navigateBeforePress?: boolean;
}

/** The first bookmarks, as tiles. */
export function HomeBookmarks(_props: HomeBookmarksProps) {
  return null;
}
