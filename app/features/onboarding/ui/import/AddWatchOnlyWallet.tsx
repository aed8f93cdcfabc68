/*
 * A screen that turns typed or pasted text into an address and adds that address as a watch-only
 * wallet. `useWatchInput` owns the text and what is derived from it: the name, the address, the
 * loading state and the fault. The address it yields enables the add button and is handed to the
 * function from `useWatchAddress`. That hook also receives the callback that leaves the screen.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text, useSorrel, View } from 'app/design-system';
import { ClipboardIcon } from 'app/design-system/icons/ClipboardIcon';
import { UserList } from 'app/design-system/icons/UserList';
import { X } from 'app/design-system/icons/X';
import { StyledTextInput } from 'app/design-system/input/StyledTextInput';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { KNSResolver } from 'app/wallets/ui/KNSResolver';
import { useWatchAddress } from './useWatchAddress';
import { useWatchInput } from './useWatchInput';

const { addWatchOnlyAddress: label, pasteImport } = appLabels;
/** The icon box of a small button is only 16 wide, and would clip this icon. */
const ICON_BOX = { width: 20, height: 20 };

/** Watches an address whose key others hold, then returns to the screen below. */
export function AddWatchOnlyWallet() {
  // `mode` has no fallback, so this route has to be opened with params.
  const { mode } = useRoute<RouteProp<SharedParams, 'AddWatchOnlyWallet'>>().params;
  const navigation = useCompositedMainNavigation();
  const { text, setText, leave, paste, name, address, isLoading, fault, wholeAddress } =
    useWatchInput();
  // The focus check matters because adding is asynchronous. If the user has moved on in the
  // meantime, `goBack` could close a different screen.
  const watch = useWatchAddress(mode, () => {
    if (navigation.isFocused()) navigation.goBack();
  });
  // The event is sent after `watch` resolves, so a rejection would skip it. A `mode` of 'new' gets
  // its own event name; any other value counts as a completed watch address.
  const add = async (watched: string) => {
    await watch(watched);
    trackClick(
      TrackingCategory.Wallet,
      mode === 'new' ? 'Creating Watch-only wallet' : 'Watch Address - Complete',
    );
  };
  // The small button has two roles: with text in the field it clears it, and with an empty field
  // it pastes. The add button depends on `address`, not on `text`, so text without an address
  // cannot be submitted. Its `address &&` check also narrows the type for `add`. The resolver row
  // appears only when the input yields a name.
  return (
    <ScreenBox edges={['bottom']}>
      <CustomKeyboardAwareScrollView contentContainerStyle={{ gap: 16, paddingVertical: 16 }}>
        <Text color="text-subdued" textAlign="center">
          {label.description}
        </Text>
        <View
          alignItems="center"
          gap="12"
          p="16"
          borderRadius="card"
          backgroundColor="surface-subdued"
        >
          <UserList size={32} weight="fill" />
          <StyledTextInput
            width="100%"
            height={44}
            textAlign="center"
            color="text-default"
            borderBottomWidth={1}
            borderColor="border-subdued"
            placeholder={label.inputPlaceHolder}
            placeholderTextColor={useSorrel().colors['text-on-subdued']}
            accessibilityLabel={label.inputPlaceHolder}
            value={text}
            onChangeText={setText}
            onBlur={leave}
            autoCapitalize="none"
            autoCorrect={false}
          />
          {wholeAddress && (
            <Text color="text-success" textAlign="center">
              {wholeAddress}
            </Text>
          )}
          {fault && (
            <Text role="alert" color="text-critical" textAlign="center">
              {fault}
            </Text>
          )}
        </View>
        {name && <KNSResolver name={name} address={address} isLoading={isLoading} />}
        <Button
          variant="subtle"
          size="small"
          alignSelf="center"
          prefixIconProps={ICON_BOX}
          prefixIcon={text ? <X size={20} /> : <ClipboardIcon size={20} />}
          onPress={text ? () => setText('') : paste}
        >
          {text ? pasteImport.clear : pasteImport.paste}
        </Button>
      </CustomKeyboardAwareScrollView>
      <Button
        mb="16"
        loading={isLoading}
        disabled={!address}
        onPress={() => address && add(address)}
      >
        {label.addButton}
      </Button>
    </ScreenBox>
  );
}
