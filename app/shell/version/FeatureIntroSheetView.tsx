/*
 * Draws the version sheet in two forms. An introduction can be closed and its button follows a
 * link; a mandatory update can't be closed here and its button opens the store. The banner arrives
 * through `present`, while the button's label, its link and the banner's ID are props, so the
 * caller must keep both in step. The footer floats over the content, and its measured height
 * becomes empty space at the end of the scroll view.
 */
import { BottomSheetFooter, type BottomSheetFooterProps } from '@gorhom/bottom-sheet';
import { openInAppBrowser, openStoreUrl, safeOpenUrl } from 'app/core/links/openLinks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import {
  BottomSheet,
  Button,
  ReanimatedView,
  useForwardBottomSheetModal,
  View,
} from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { useShakeAnimation } from 'app/design-system/screen/useShakeAnimation';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { requestInteractions } from 'app/design-system/time/waiting';
import type { FeatureBanner } from 'app/shell/version/versionsApi';
import { type Ref, useCallback, useMemo, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FeatureBannerContent } from './FeatureBannerContent';

/** The purpose of the version sheet, as sent to analytics. */
export const SheetType = { INTRO: 'introduction', FORCE_UPDATE: 'force_update' } as const;
/**
 * The union of the two values, `'introduction' | 'force_update'`, under the same name as the
 * object.
 */
export type SheetType = (typeof SheetType)[keyof typeof SheetType];

type FeatureIntroSheetViewProps = {
  ref?: Ref<BottomSheetModalHandle>;
  /** The sheet stays until the app is updated. */
  isMandatory: boolean;
  /**
   * If empty, an optional sheet has no footer. A mandatory one uses a fixed label instead.
   */
  ctaLabel: string;
  redirectUrl: string;
  bannerId: string;
};

/**
 * Added to the footer's height: a footer of 90 points leaves 90 + 30 = 120 below the content, and
 * without a footer 30 remain.
 */
const SPACE_BELOW = 30;
/**
 * Applies where the inset is smaller: an inset of 0 gives 16, one of 34 stays 34.
 */
const LEAST_FOOTER_SPACE = 16;

/**
 * Picks the way to open a link by its scheme: web pages open inside the app, other schemes go to
 * `safeOpenUrl`. A text without a scheme, such as an empty one, opens nothing.
 */
async function followRedirect(url: string): Promise<void> {
  // Schemes ignore case, so `HTTPS:` becomes `https:` before the comparison. The match includes
  // the colon.
  const scheme = /^[a-z][a-z0-9+.-]*:/i.exec(url)?.[0].toLowerCase();
  if (scheme === 'https:' || scheme === 'http:') await openInAppBrowser(url);
  else if (scheme) await safeOpenUrl(url);
}

/** Shows the banner that is passed to `present`. */
export function FeatureIntroSheetView({
  ref,
  isMandatory,
  ctaLabel,
  redirectUrl,
  bannerId,
}: FeatureIntroSheetViewProps) {
  const sheet = useForwardBottomSheetModal(ref);
  const { bottom } = useSafeAreaInsets();
  // Stays 0 until the footer is laid out, and then follows it, for example when a longer label
  // wraps.
  const [footerHeight, setFooterHeight] = useState(0);
  const { play: shake, animatedStyle } = useShakeAnimation();
  const type = isMandatory ? SheetType.FORCE_UPDATE : SheetType.INTRO;
  const label = isMandatory ? appLabels.appUpdate.updateNow : ctaLabel;

  const close = () => {
    sheet.current?.dismiss();
    trackClick(TrackingCategory.FeatureIntro, 'close_button', { banner_id: bannerId, type });
  };
  const act = useLatestHandler(() => {
    trackClick(TrackingCategory.FeatureIntro, 'cta_button', { type });
    // The sheet isn't dismissed here, so it is still there when the user returns from the store
    // without updating.
    if (isMandatory) {
      void openStoreUrl();
      return;
    }
    // The sheet is told to close first, and the link is followed from a callback, not in the same
    // step.
    sheet.current?.dismiss();
    requestInteractions(() => void followRedirect(redirectUrl), 0);
  });

  // The modal takes this as a component. A new function in each render would be a new component to
  // React, which would mount the footer again and measure it anew.
  const renderFooter = useCallback(
    (props: BottomSheetFooterProps) => (
      <BottomSheetFooter {...props}>
        <View
          backgroundColor="background-default"
          px="XL"
          pt="S"
          style={{ paddingBottom: Math.max(bottom, LEAST_FOOTER_SPACE) }}
          onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
        >
          <Button onPress={act}>{label}</Button>
        </View>
      </BottomSheetFooter>
    ),
    [label, act, bottom],
  );
  const backdropProps = useMemo(() => ({ onPressBackdrop: shake }), [shake]);
  // All ways of closing by gesture are off for a mandatory update: dragging the content or the
  // handle, and pressing the backdrop. Such a press shakes the content instead, through
  // `animatedStyle`.
  const presentation = isMandatory
    ? ({
        isBlocking: true,
        enablePanDownToClose: false,
        enableContentPanningGesture: false,
        enableHandlePanningGesture: false,
        backdropPressBehavior: 'none',
        backdropProps,
      } as const)
    : { backdropComponent: undefined };

  return (
    <BottomSheet.Modal
      ref={sheet}
      handleComponent={null}
      footerComponent={label ? renderFooter : undefined}
      {...presentation}
    >
      {({ data: banner }: { data?: FeatureBanner }) => (
        <ReanimatedView style={[{ flex: 1 }, animatedStyle]}>
          <BottomSheet.ScrollView bounces={false}>
            {banner && <FeatureBannerContent banner={banner} />}
            <View style={{ height: footerHeight + SPACE_BELOW }} />
          </BottomSheet.ScrollView>
          {!isMandatory && (
            <View position="absolute" top={12} right={12}>
              <Button variant="primary" $iconOnly={{ size: 36 }} aria-label="Close" onPress={close}>
                <X size={16} color="icon-on-primary" />
              </Button>
            </View>
          )}
        </ReanimatedView>
      )}
    </BottomSheet.Modal>
  );
}
