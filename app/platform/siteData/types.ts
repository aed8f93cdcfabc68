/** A hidden component that removes, once, all that websites keep on the phone: cookies, storage, logins. */
export interface SiteDataRemoverProps {
  /** Called when that has been done, or can't be. */
  onEnd: () => void;
}
