import { useActiveChainConfigs } from 'app/chains/ui/useChainConfigs';
import { setChainsNotEnabledModal } from 'app/core/app/appSlice';
import { openInternalLink } from 'app/core/links/openLinks';
import { useAppSelector } from 'app/core/store/hooks';
import { dispatchAfterInteraction } from 'app/core/store/thunks';
import { BottomSheet, Button, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { useEffect } from 'react';
import { formatStringSequence } from '../../rules/formatStringSequence';
import { ChainModalHead } from '../ChainModalHead';

const label = appLabels.chainsNotEnabledModal;

/**
 * Says why a dApp couldn't connect, or why its request was refused: its networks are switched off, or the wallet has
 * none of them.
 */
export function ChainsNotEnabledModal() {
  const { isVisible, chainNames, metadata } = useAppSelector(
    state => state.app.chainsNotEnabledModal,
  );
  const isUnlocked = useAppSelector(state => state.app.isUnlocked);
  const sheet = useBottomSheetModal();
  const served = useActiveChainConfigs().map(({ displayName }) => displayName);
  const isKnown = chainNames.length > 0;

  useEffect(() => {
    if (isUnlocked && isVisible) sheet.current?.present();
  }, [isUnlocked, isVisible, sheet]);

  const close = () => {
    sheet.current?.dismiss();
    if (isKnown) requestInteractions(() => void openInternalLink('settings'));
  };
  if (!isUnlocked) return null;
  const description = chainNames.length > 1 ? label.notEnabled.several : label.notEnabled.one;
  return (
    <BottomSheet.Modal
      ref={sheet}
      onDismiss={() =>
        dispatchAfterInteraction(setChainsNotEnabledModal({ isVisible: false, chainNames: [] }))
      }
    >
      <BottomSheet.StyledView px="20" pt="16" alignItems="center">
        <ChainModalHead
          isWarning={!isKnown}
          metadata={{ ...metadata, name: metadata?.name || 'dApp' }}
          title={isKnown ? label.notEnabled.title : label.notSupported.title}
          description={isKnown ? description : label.notSupported.description}
          chains={formatStringSequence(isKnown ? chainNames : served)}
        />
        <Button mt="24" alignSelf="stretch" onPress={close}>
          {isKnown ? label.notEnabled.button : label.notSupported.button}
        </Button>
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}
