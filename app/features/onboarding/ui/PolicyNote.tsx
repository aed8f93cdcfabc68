/*
 * Shows a sentence with two links set into it, one for the terms and one for the privacy policy.
 * Hooks supply the addresses, and `PolicyLink` opens its address in the in-app browser.
 */
import { usePrivacyPolicyUrl, useTermsOfUseUrl } from 'app/core/app/policyUrls';
import { openNativeInAppBrowser } from 'app/core/links/openNativeInAppBrowser';
import { Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';

const { formatString, welcome: texts } = appLabels;

/** What a person agrees to by going on. */
export function PolicyNote() {
  const termsUrl = useTermsOfUseUrl();
  const privacyUrl = usePrivacyPolicyUrl();
  return (
    <Text variant="body-xs" color="text-subdued" textAlign="center">
      {formatString(
        texts.terms,
        <PolicyLink key="terms" name={texts.termsOfService} url={termsUrl} />,
        <PolicyLink key="privacy" name={texts.privacyPolicy} url={privacyUrl} />,
      )}
    </Text>
  );
}

/**
 * Without a `url`, the spread adds nothing: the name still shows in the link color, but has no
 * link role and doesn't react to presses.
 */
function PolicyLink({ name, url }: { name: string; url: string | undefined }) {
  return (
    <Text
      variant="body-xs"
      color="link-blue-default"
      {...(url && { role: 'link', onPress: () => void openNativeInAppBrowser(url) })}
    >
      {name}
    </Text>
  );
}
