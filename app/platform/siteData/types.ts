/** A hidden component that deletes, once, all that websites store on the phone: cookies, storage, logins. */
export interface SiteDataRemoverProps {
  /** Called once the data is deleted, or can't be. */
  onEnd: () => void;
}
