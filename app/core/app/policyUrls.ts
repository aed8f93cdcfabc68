/*
 * Looks up the URLs of public pages by id in the common settings. The selectors return plain
 * strings, so a component renders again only if its own URL changes.
 */
import { useAppSelector } from 'app/core/store/hooks';
import type { RootState } from 'app/shell/store/store';

/**
 * The first match counts. A missing list or an unknown id gives `undefined`.
 */
const findUrl = (id: string) => (state: RootState) =>
  state.app.common.urls?.find(entry => entry.id === id)?.url;

const selectPrivacyPolicyUrl = findUrl('privacy_policy');
const selectTermsOfUseUrl = findUrl('terms_of_use_2');
const selectSupportUrl = findUrl('support');

/** These URLs are `undefined` until the server's settings have been fetched. */
export const usePrivacyPolicyUrl = () => useAppSelector(selectPrivacyPolicyUrl);
export const useTermsOfUseUrl = () => useAppSelector(selectTermsOfUseUrl);
export const useSupportUrl = () => useAppSelector(selectSupportUrl);
