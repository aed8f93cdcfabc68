import { type RouteProp, useRoute } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import type { SharedParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, Text } from 'app/design-system';
import { ScreenHeader } from 'app/design-system/header/ScreenHeader';
import { Files } from 'app/design-system/icons/Files';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import { addNewAddressWallet } from 'app/wallets/state/addWallets';
import { KNSResolver } from 'app/wallets/ui/KNSResolver';
import { isAddress } from 'kits/chains';
import { isKnsName, safeNormalizeName } from 'kits/kns/knsName';
import { useState } from 'react';
import { showRefusal } from '../showRefusal';
import { useBehindOverlay } from '../useBehindOverlay';
import { useOnboarding } from '../useWalletSetup';

const label = appLabels.watchAddress;

/** Follows an address that others hold the key of. */
export function WatchAddress() {
  const { mode } = useRoute<RouteProp<SharedParams, 'WatchAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  const [text, setText] = useState('');
  const typed = text.trim();
  const name = isKnsName(typed) ? safeNormalizeName(typed) : undefined;
  const resolved = useKnsGetAddressWithPN(name ?? skipToken);
  const standard = getStandardEvmAddress(typed);
  // Only an address is ever watched: a name that leads nowhere is none.
  const address = name ? resolved.address : isAddress(standard) ? standard : undefined;
  const watch = useWatch(mode);
  return (
    <ScreenBox>
      <ScreenHeader onPressPrefixButton={() => navigation.goBack()} />
      <CustomKeyboardAwareScrollView contentContainerStyle={{ gap: 16, paddingVertical: 16 }}>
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
          autoCapitalize="none"
          autoCorrect={false}
        />
        {name && (
          <KNSResolver name={name} address={resolved.address} isLoading={resolved.isLoading} />
        )}
        <Button
          variant="subtle"
          size="small"
          alignSelf="center"
          prefixIcon={<Files size={16} />}
          onPress={async () => setText((await clipboard.getText().catch(() => '')).trim())}
        >
          {label.pasteButton}
        </Button>
      </CustomKeyboardAwareScrollView>
      <Button
        mb="16"
        disabled={!address || resolved.isLoading}
        onPress={() => address && watch(address.toLowerCase())}
      >
        {label.addButon}
      </Button>
    </ScreenBox>
  );
}

/** Takes the address in: at once beside other wallets, else after the lock has been chosen. */
function useWatch(mode: 'new' | 'add') {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();
  return (address: string) =>
    mode === 'new'
      ? createWallet({
          onboardingMode: OnBoardingMode.IMPORT,
          type: 'watch_only',
          extraData: { address },
        })
      : runBehindOverlay(async () => {
          try {
            await dispatch(addNewAddressWallet({ address })).unwrap();
            navigation.popTo('Home', { screen: 'Portfolio' });
          } catch (reason) {
            showRefusal(reason);
          }
        });
}
