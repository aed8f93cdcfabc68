import { usePrivacyPolicyUrl, useSupportUrl, useTermsOfUseUrl } from 'app/core/app/policyUrls';
import { useRootNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BookOpenText } from 'app/design-system/icons/BookOpenText';
import { Books } from 'app/design-system/icons/Books';
import { Support } from 'app/design-system/icons/Support';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { type ReactNode, useCallback } from 'react';

const label = appLabels.addressSettings;

export const SupportCenter = () => (
  <PageRow
    icon={<Support />}
    title={label.support}
    url={useSupportUrl()}
    event="Open Support Webview"
  />
);

export const Terms = () => (
  <PageRow
    icon={<Books />}
    title={label.terms}
    url={useTermsOfUseUrl()}
    event="Open Terms of Use Webview"
  />
);

export const PrivacyPolicy = () => (
  <PageRow
    icon={<BookOpenText />}
    title={label.privacy}
    url={usePrivacyPolicyUrl()}
    event="Open Privacy Policy Webview"
  />
);

/** Opens a web page above this screen, even if another web page is open. */
function useOpenWeb() {
  const navigation = useRootNavigation();
  return useCallback(
    ({ url, title }: { url: string; title: string }) => {
      // Ignores a second tap, which phones accept while the page still slides in.
      if (navigation.isFocused()) navigation.push('WebView', { uri: url, title });
    },
    [navigation],
  );
}

interface PageRowProps {
  icon: ReactNode;
  title: string;
  /** `undefined` until the server has sent it. Until then, a tap does nothing. */
  url?: string;
  event: string;
}

function PageRow({ icon, title, url, event }: PageRowProps) {
  const openWeb = useOpenWeb();
  const open = () => {
    if (!url) return;
    trackClick(TrackingCategory.Settings, event);
    openWeb({ url, title });
  };
  return <OptionItem icon={icon} label={title} caretRight onPress={open} />;
}
