/*
 * Lets the user type or paste an address or a name and watch the account behind it.
 * `useWatchInput` holds the text and resolves it, and the add button stays disabled until there is
 * an address. Pressing it hands that resolved address, not the typed text, to the function from
 * `useWatchAddress`, which opens the wallet setup or adds the wallet at once, depending on the
 * route's mode.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, Text } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { Files } from 'app/design-system/icons/Files';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { KNSResolver } from 'app/wallets/ui/KNSResolver';
import { useWatchAddress } from './useWatchAddress';
import { useWatchInput } from './useWatchInput';

const label = appLabels.watchAddress;

/** Watches an address whose key others hold. The user enters the address or its KNS name. */
export function WatchAddress() {
  const { mode } = useRoute<RouteProp<SharedParams, 'WatchAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  // The callback runs only in the mode `add`, after the wallet has been stored. In the mode `new`,
  // `createWallet` takes over and the callback isn't called.
  const watch = useWatchAddress(mode, () => navigation.popTo('Home', { screen: 'Portfolio' }));
  // `name` is set only if the text is a KNS name. `address` then stays undefined during the
  // lookup, which keeps the add button disabled. For other text, `fault` waits until the field is
  // left or filled by pasting.
  const { text, setText, leave, paste, name, address, isLoading, fault, wholeAddress } =
    useWatchInput();
  return (
    <ScreenBox>
      <TopHeader />
      <CustomKeyboardAwareScrollView
        // As wide as the screen: otherwise the field's glow would be clipped.
        style={{ marginHorizontal: -20 }}
        contentContainerStyle={{ gap: 16, paddingHorizontal: 20, paddingVertical: 16 }}
      >
        <Text role="heading" variant="h4" textAlign="center">
          {label.title}
        </Text>
        <Text color="text-subdued" textAlign="center">
          {label.description}
        </Text>
        <DefaultTextInput
          placeHolder={label.inputPlaceholder}
          accessibilityLabel={label.inputPlaceholder}
          value={text}
          onChangeText={setText}
          onClear={() => setText('')}
          onBlur={leave}
          isValid={!fault}
          errorText={fault}
          validText={wholeAddress}
          autoCapitalize="none"
          autoCorrect={false}
        />
        {name && <KNSResolver name={name} address={address} isLoading={isLoading} />}
        <Button
          variant="secondary"
          size="small"
          alignSelf="center"
          prefixIcon={<Files size={16} color="icon-on-secondary" />}
          onPress={paste}
        >
          {label.pasteButton}
        </Button>
      </CustomKeyboardAwareScrollView>
      <Button mb="16" disabled={!address} onPress={() => address && watch(address)}>
        {label.addButon}
      </Button>
    </ScreenBox>
  );
}
