/*
 * Shows the chosen network as a pressable card and opens a bottom sheet for picking another one.
 * The card doesn't store the choice: the parent passes in configId, receives the picked config
 * through onChange and must pass the new ID back for the card to change.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { SelectNetworkBottomSheet } from 'app/chains/ui/SelectNetworkBottomSheet';
import {
  useActiveChainIds,
  useChainConfigById,
  useIsCustomRpcActive,
} from 'app/chains/ui/useChainConfigs';
import { Text, useBottomSheetModal } from 'app/design-system';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { Keyboard } from 'react-native';

interface NetworkCardProps {
  configId: string;
  onChange: (config: ChainConfig) => void;
}

/** The network on which an asset is added. The user can change it if several networks are active. */
export function NetworkCard({ configId, onChange }: NetworkCardProps) {
  const sheet = useBottomSheetModal();
  const config = useChainConfigById(configId);
  const isCustomRpc = useIsCustomRpcActive();
  // With a single active chain or an active custom RPC there is nothing to choose, so the card is
  // disabled and loses its caret.
  const isFixed = useActiveChainIds().length === 1 || isCustomRpc;
  const open = () => {
    // The card sits above text inputs, so the keyboard may be open and would compete with the
    // sheet for the bottom of the screen.
    Keyboard.dismiss();
    sheet.current?.present();
  };
  return (
    <>
      <StyledTouchableOpacity
        flexDirection="row"
        alignItems="center"
        gap="8"
        my="16"
        p="16"
        borderRadius="12"
        borderWidth={1}
        borderColor="border-secondary-default"
        backgroundColor="surface-secondary-default"
        hitSlop={0}
        disabled={isFixed}
        onPress={open}
      >
        <Text flex={1} variant="body-s-strong">
          {appLabels.addCustomToken.network}
        </Text>
        <Text color="text-subdued">{config?.displayName}</Text>
        {!isFixed && <CaretRight size={20} color="icon-subdued" />}
      </StyledTouchableOpacity>
      <SelectNetworkBottomSheet
        ref={sheet}
        title={appLabels.addCustomToken.network}
        selectedChainConfig={config}
        onSelect={onChange}
      />
    </>
  );
}
