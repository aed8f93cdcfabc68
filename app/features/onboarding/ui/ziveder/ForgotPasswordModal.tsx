/*
 * Shows a bottom sheet with numbered steps and a link to the account page. The parent opens it
 * through the ref that it passes in, and the sheet closes itself through the same handle. One link
 * element is built per render and placed into the description of each step.
 */
import { ACCOUNT_WEB_URL } from 'app/core/config/buildConfig';
import { openNativeInAppBrowser } from 'app/core/links/openLinks';
import { BottomSheet, Button, Text, View } from 'app/design-system';
import { pressByReturn } from 'app/design-system/base/pressByKey';
import { X } from 'app/design-system/icons/X';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import type { Ref } from 'react';

const texts = appLabels.enterRecoveryPassword.forgotPasswordModal;

/**
 * Kept outside the component as it needs no props or state. Press and keyboard share it, and
 * `void` discards the promise because both expect a handler without a result.
 */
const openAccountPage = () => void openNativeInAppBrowser(ACCOUNT_WEB_URL);

/** Says where a recovery password can still be seen. */
export function ForgotPasswordModal({ ref }: { ref: Ref<BottomSheetModalHandle> }) {
  // Gives the sheet a handle that this component can use itself, while the parent's `ref` can
  // still call `present()`.
  const sheet = useForwardBottomSheetModal(ref);
  const close = () => sheet.current?.dismiss();
  // The visible text is only the host of the configured URL, without scheme or path, but a press
  // opens the full URL. `new URL` throws on a malformed address, so the constant must be an
  // absolute URL or the sheet can't render.
  const link = (
    <Text
      role="link"
      variant="body-s"
      color="link-blue-default"
      textDecorationLine="underline"
      onPress={openAccountPage}
      {...pressByReturn(openAccountPage)}
    >
      {new URL(ACCOUNT_WEB_URL).host}
    </Text>
  );
  // Steps are numbered from their position, so index 0 shows "1", and reordering the labels
  // renumbers them. Their titles serve as React keys and must therefore differ from each other.
  return (
    <BottomSheet.Modal ref={sheet} handleComponent={null}>
      <BottomSheet.StyledView px="20" pt="12" gap="20">
        <View>
          <Button
            $iconOnly={{ size: 36 }}
            variant="subtle"
            alignSelf="flex-end"
            accessibilityLabel={commonLabel.close}
            onPress={close}
          >
            <X size={16} />
          </Button>
          <BottomSheet.Title mb="8">{texts.title}</BottomSheet.Title>
          <Text variant="body-s" color="text-subdued" textAlign="center">
            {texts.description}
          </Text>
        </View>
        {texts.steps.map(({ title, description }, index) => (
          <View key={title} flexDirection="row" gap="12">
            <View
              width={24}
              height={24}
              alignItems="center"
              justifyContent="center"
              borderRadius="circle"
              backgroundColor="surface-highlight-subdued"
            >
              <Text variant="body-s-strong">{index + 1}</Text>
            </View>
            <View flex={1}>
              <Text variant="body-m">{title}</Text>
              <Text variant="body-s" color="text-subdued" mt="4">
                {formatString(description, link)}
              </Text>
            </View>
          </View>
        ))}
        <Button variant="subtle" onPress={close}>
          {texts.close}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
