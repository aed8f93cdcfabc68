import { type RouteProp, useRoute } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useKnsGetAddressWithPN } from 'app/chains/kns/knsApi';
import { getStandardEvmAddress } from 'app/chains/rules/formatAddress';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { SharedParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, Text } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import { Files } from 'app/design-system/icons/Files';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { clipboard } from 'app/platform/clipboard';
import { addNewAddressWallet } from 'app/wallets/state/addWallets';
import { KNSResolver } from 'app/wallets/ui/KNSResolver';
import { isAddress } from 'kits/chains';
import { isKnsName, safeNormalizeName } from 'kits/kns/knsName';
import { type ReactNode, useState } from 'react';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';

const label = appLabels.watchAddress;

/** Follows an address that others hold the key of. */
export function WatchAddress() {
  const { mode } = useRoute<RouteProp<SharedParams, 'WatchAddress'>>().params;
  const navigation = useCompositedMainNavigation();
  const watch = useWatch(mode, () => navigation.popTo('Home', { screen: 'Portfolio' }));
  return (
    <ScreenBox>
      <TopHeader />
      <WatchForm onAdd={watch}>
        <Text role="heading" variant="h4" textAlign="center">
          {label.title}
        </Text>
        <Text color="text-subdued" textAlign="center">
          {label.description}
        </Text>
      </WatchForm>
    </ScreenBox>
  );
}

/** The same from a screen that it leads back to. */
export function AddWatchOnlyWallet() {
  const { mode } = useRoute<RouteProp<SharedParams, 'AddWatchOnlyWallet'>>().params;
  const navigation = useCompositedMainNavigation();
  const watch = useWatch(mode, () => {
    if (navigation.isFocused()) navigation.goBack();
  });
  const add = async (address: string) => {
    await watch(address);
    trackClick(
      TrackingCategory.Wallet,
      mode === 'new' ? 'Creating Watch-only wallet' : 'Watch Address - Complete',
    );
  };
  return (
    <ScreenBox edges={['bottom']}>
      <WatchForm onAdd={add}>
        <Text color="text-subdued" textAlign="center">
          {appLabels.importAddress.description}
        </Text>
      </WatchForm>
    </ScreenBox>
  );
}

interface WatchFormProps {
  onAdd: (address: string) => void;
  /** What is asked for. */
  children: ReactNode;
}

/** Takes an address, or a name that leads to one. */
function WatchForm({ onAdd, children }: WatchFormProps) {
  const [text, setText] = useState('');
  /** The text that the field was left with: it is finished. */
  const [left, setLeft] = useState('');
  const { name, address, isLoading, fault } = useWatchable(text.trim());
  const isFaulty = fault !== undefined && (name !== undefined || left === text);
  const paste = async () => {
    const copied = (await clipboard.getText().catch(() => '')).trim();
    setText(copied);
    setLeft(copied);
  };
  return (
    <>
      <CustomKeyboardAwareScrollView
        // As wide as the screen: the field's glow needs the room.
        style={{ marginHorizontal: -20 }}
        contentContainerStyle={{ gap: 16, paddingHorizontal: 20, paddingVertical: 16 }}
      >
        {children}
        <DefaultTextInput
          placeHolder={label.inputPlaceholder}
          accessibilityLabel={label.inputPlaceholder}
          value={text}
          onChangeText={setText}
          onClear={() => setText('')}
          onBlur={() => setLeft(text)}
          isValid={!isFaulty}
          errorText={fault}
          // The field shows only a part of it.
          validText={name || !address ? undefined : inTwoLines(address)}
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
      <Button mb="16" disabled={!address} onPress={() => address && onAdd(address.toLowerCase())}>
        {label.addButon}
      </Button>
    </>
  );
}

const inTwoLines = (address: string) => `${address.slice(0, 22)}\n${address.slice(22)}`;

/** What a typed text stands for. Only an address is ever watched: a name that leads nowhere is none. */
function useWatchable(typed: string) {
  const name = isKnsName(typed) ? safeNormalizeName(typed) : undefined;
  const { address: found, isLoading, error } = useKnsGetAddressWithPN(name ?? skipToken);
  if (name) {
    const address = isLoading ? undefined : found;
    const fault = error && !found ? label.nameUnread : label.nameUnknown;
    return { name, address, isLoading, fault: isLoading || address ? undefined : fault };
  }
  const standard = getStandardEvmAddress(typed);
  const address = isAddress(standard) ? standard : undefined;
  return { address, isLoading: false, fault: typed && !address ? label.noAddress : undefined };
}

/** Takes the address in: at once beside other wallets, else after the lock has been chosen. */
function useWatch(mode: 'new' | 'add', onAdded: () => void) {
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
            onAdded();
          } catch (reason) {
            showRefusal(reason);
          }
        });
}
