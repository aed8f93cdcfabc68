/*
 * Covers the area of a page that couldn't load with a notice, and asks for a reload by itself once
 * the device is back online. The store's reachability flag switches `wasOffline` on, and while it
 * is on, the effect waits through `whenBackOnline`. Its callback switches the flag off and calls
 * `onReload`. The button calls `onReload` directly and leaves the flag as it is.
 */
import { useAppSelector } from 'app/core/store/hooks';
import { Button, Text, View } from 'app/design-system';
import { ArrowCounterClockwise } from 'app/design-system/icons/ArrowCounterClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import { whenBackOnline } from 'app/platform/reachability/whenBackOnline';
import type { LoadFailure } from 'app/platform/webView/types';
import { useEffect, useEffectEvent, useState } from 'react';
import { NoticeCard } from '../notices/NoticeCard';
import { MissingPage } from '../notices/pictures';

const texts = appLabels.browserError;

/** Shown instead of a page that failed to load, with the reason. */
export function WebError({
  code,
  domain,
  description,
  onReload,
}: LoadFailure & { onReload?: () => void }) {
  // Compared with `false` exactly, so a state that is still unknown, such as null, doesn't count
  // as offline.
  const isOffline = useAppSelector(state => state.app.isInternetReachable === false);
  // Stays true until the page is reloaded: the page is missing because the device was offline.
  const [wasOffline, setWasOffline] = useState(isOffline);
  // Set during rendering, so React renders again at once with the new value. The check of
  // `wasOffline` keeps this from looping.
  if (isOffline && !wasOffline) setWasOffline(true);
  // An effect event sees the latest `onReload`, so a new function from the parent doesn't start
  // the wait anew.
  const reload = useEffectEvent(() => {
    setWasOffline(false);
    onReload?.();
  });
  useEffect(() => {
    // The result of `whenBackOnline` becomes the effect's cleanup, which React runs when
    // `wasOffline` changes or the notice unmounts.
    if (wasOffline) return whenBackOnline(() => reload());
  }, [wasOffline]);
  // Without `onReload`, the failure has another reason, such as an invalid URL.
  const reason = wasOffline && onReload ? texts.offline : description;
  return (
    <View
      position="absolute"
      top={0}
      right={0}
      bottom={0}
      left={0}
      backgroundColor="background-default"
    >
      <NoticeCard Picture={MissingPage} title={texts.title} text={reason}>
        {Boolean(domain) && (
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.domain} {domain}
          </Text>
        )}
        {code !== undefined && (
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.errorCode} {code}
          </Text>
        )}
        {onReload && (
          <Button
            prefixIcon={<ArrowCounterClockwise size={16} />}
            mt="16"
            size="small"
            variant="subtle"
            onPress={onReload}
          >
            {texts.refresh}
          </Button>
        )}
      </NoticeCard>
    </View>
  );
}
