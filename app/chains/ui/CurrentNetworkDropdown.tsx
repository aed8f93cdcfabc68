/*
 * Shows the current network as a small button that opens a sheet for choosing another one. A
 * choice in the sheet and a call through `ref` both end in `setChainConfig`, which closes the
 * sheet, informs the caller and then dispatches the switch. The new network comes back through
 * `useCurrentChainConfig`, so the button keeps no copy of it.
 */
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { Text, useBottomSheetModal, View } from 'app/design-system';
import { useMemoizedFn } from 'app/design-system/base/hooks';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import appLabels from 'app/design-system/labels/appLabels';
import { nextFrame } from 'app/design-system/time/waiting';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';
import { type Ref, useImperativeHandle } from 'react';
import type { ChainConfig } from '../ChainConfig';
import { getChainConfigId } from '../rules/chainConfigId';
import { updateCurrentChainConfig } from '../state/chainThunks';
import { ChainBadge } from './ChainBadge';
import { SelectNetworkBottomSheet } from './SelectNetworkBottomSheet';
import { useCurrentChainConfig } from './useChainConfigs';

export interface CurrentNetworkDropdownHandle {
  /** Switches to a network, as if it had been chosen in the sheet. */
  setChainConfig: (config: ChainConfig) => void;
}

type CurrentNetworkDropdownProps = Omit<StyledTouchableOpacityProps, 'ref' | 'children'> & {
  ref?: Ref<CurrentNetworkDropdownHandle>;
  /** Called before the network changes. */
  onChangeChainConfig?: (config: ChainConfig) => void;
};

export function CurrentNetworkDropdown({
  ref,
  onChangeChainConfig,
  ...props
}: CurrentNetworkDropdownProps) {
  const current = useCurrentChainConfig();
  const sheet = useBottomSheetModal();

  const setChainConfig = useMemoizedFn(async (config: ChainConfig) => {
    sheet.current?.dismiss();
    // Compares config IDs, not chain IDs, since a custom and a built-in network may share a chain
    // ID and switching between them is a real change. If there is no current network, any choice
    // goes through.
    if (current && getChainConfigId(config) === getChainConfigId(current)) return;
    // Runs before the first `await`, so the callback still finds the old network in the store. Its
    // result isn't awaited, but if it throws, the switch doesn't happen.
    onChangeChainConfig?.(config);
    await nextFrame();
    dispatchAfterInteraction(updateCurrentChainConfig(config));
  });
  useImperativeHandle(ref, () => ({ setChainConfig }), [setChainConfig]);

  // `props` is spread after the button's defaults, so a caller can replace them, even `onPress`.
  // The badge of 21 is slightly larger than its round frame of 20, which cuts off the logo's edge.
  return (
    <>
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        alignSelf="flex-start"
        height={32}
        px="8"
        gap="4"
        borderRadius="circle"
        backgroundColor="surface-secondary-default"
        accessibilityLabel={`${appLabels.common.network}: ${current?.displayName ?? ''}`}
        onPress={() => sheet.current?.present()}
        {...props}
      >
        <View
          width={20}
          height={20}
          alignItems="center"
          justifyContent="center"
          borderRadius="circle"
          overflow="hidden"
        >
          {current?.logoUrl && current.isMainnet ? (
            <ChainBadge chainConfig={current} size={21} />
          ) : (
            <Text variant="label-m">{current?.displayName.charAt(0)}</Text>
          )}
        </View>
        <CaretDown size={16} />
      </StyledTouchableOpacity>
      <SelectNetworkBottomSheet
        ref={sheet}
        selectedChainConfig={current}
        onSelect={setChainConfig}
      />
    </>
  );
}
