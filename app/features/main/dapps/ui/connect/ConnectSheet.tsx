import { useActiveChainIds, useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { notifySwitchedToAccount } from 'app/connections/notifySwitchedToAccount';
import { readName } from 'app/connections/readName';
import { TrustedLevel } from 'app/connections/siteScanApi';
import { getPrimaryButtonVariant } from 'app/connections/trustNotice';
import { ClientLogo } from 'app/connections/ui/ClientLogo';
import { SwitchApprovedAccountsModal } from 'app/connections/ui/SwitchApprovedAccountsModal';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { BottomSheet, Button, Text, useBottomSheetModal, View } from 'app/design-system';
import { CaretDown } from 'app/design-system/icons/CaretDown';
import { CaretUp } from 'app/design-system/icons/CaretUp';
import { KestrelLogo } from 'app/design-system/icons/KestrelLogo';
import appLabels from 'app/design-system/labels/appLabels';
import { requestInteractions } from 'app/design-system/time/waiting';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { changeAccount } from 'app/wallets/state/authSlice';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import { ChainId } from 'kits/chains';
import { type ReactNode, useRef, useState } from 'react';
import { type ApprovalContent, ApprovalSheet } from '../ApprovalSheet';
import { type ActionSheetProps, useApprovalBottomsheet } from '../useApprovalBottomsheet';
import { ApprovedAccount } from './ApprovedAccount';
import { ConnectUnsafeConfirmation } from './ConnectUnsafeConfirmation';
import { DAppUrl } from './DAppUrl';
import { SessionPermissions } from './SessionPermissions';
import { TrustedDomainNotice } from './TrustedDomainNotice';

const label = appLabels.wcSessionRequest;
const UNFOLDED_AFTER_MS = 500;

interface ConnectSheetProps extends ActionSheetProps {
  /** Returns the result of the request if the user approves it. */
  toAnswer: (account: WalletAccount, chainIds: number[]) => object;
  /** What else the user approves. It is shown above the usual permissions, to be visible without scrolling. */
  renderMore?: (account: WalletAccount) => ReactNode;
  /** Added to each of the sheet's tracking events. */
  tracked?: object;
}

/** Asks whether a site or a dApp may see an account. */
export function ConnectSheet({ ref, action, toAnswer, renderMore, tracked }: ConnectSheetProps) {
  const confirmation = useBottomSheetModal();
  const content = useRef<ApprovalContent>(null);
  const switcher = useBottomSheetModal();
  const { url = '', icon, trustedLevel, verificationData } = action.metadata;
  const name = readName(action.metadata.name);
  const isBanned = trustedLevel === TrustedLevel.THREAT;
  const isMalicious = verificationData?.isMalicious === true;
  const isFlagged = isMalicious || isBanned;
  const [isExpanded, setExpanded] = useState(!isFlagged);
  const [account, setAccount] = useState(useCurrentAccount());
  const { chainId = ChainId.KESTREL } = useCurrentChainConfig() ?? {};
  const chainIds = useGrantedChains(chainId, action.payload);

  const toggle = () => {
    setExpanded(!isExpanded);
    setTimeout(() => content.current?.scrollToEnd({ animated: true }), UNFOLDED_AFTER_MS);
  };

  const track = (event: string, details?: object) =>
    trackClick(TrackingCategory.Sign, event, { ...details, chain_id: chainId, ...tracked });
  const { frame, approve, reject } = useApprovalBottomsheet(action, ref, {
    onApprove: () => {
      if (!account) return undefined;
      track('Sign Session Request', { is_multiple_approved_addresses: false });
      return { result: toAnswer(account, chainIds) };
    },
    onReject: () => track('Reject Session Request'),
  });
  const switchAccount = useSwitchAccount(setAccount);

  return (
    <>
      <ApprovalSheet
        {...frame}
        scrollRef={content}
        footer={
          isMalicious ? (
            <View gap="12">
              <Button variant="subtle" onPress={reject}>
                {label.buttonBack}
              </Button>
              {trustedLevel === TrustedLevel.PARTNER && (
                <Button variant="plain-critical" onPress={() => confirmation.current?.present()}>
                  {label.buttonProceed}
                </Button>
              )}
            </View>
          ) : (
            <View flexDirection="row" gap="12">
              <Button flex={1} variant="secondary" onPress={reject}>
                {label.buttonCancel}
              </Button>
              {!isBanned && (
                <Button
                  flex={1}
                  variant={trustedLevel && getPrimaryButtonVariant(trustedLevel, verificationData)}
                  disabled={!account || !approve}
                  onPress={approve}
                >
                  {label.buttonConnect}
                </Button>
              )}
            </View>
          )
        }
      >
        <BottomSheet.Title>{label.title}</BottomSheet.Title>
        <Logos icon={icon} />
        <View mt="12" gap="8">
          {name && (
            <Text variant="body-m-strong" textAlign="center" numberOfLines={1}>
              {name}
            </Text>
          )}
          <DAppUrl url={url} trustedLevel={trustedLevel} verificationData={verificationData} />
        </View>
        {isFlagged && (
          <>
            <TrustedDomainNotice trustedLevel={trustedLevel} verificationData={verificationData} />
            <StyledTouchableOpacity
              flexDirection="row"
              alignItems="center"
              justifyContent="center"
              gap="4"
              mt="16"
              aria-expanded={isExpanded}
              onPress={toggle}
            >
              <Text variant="body-s-strong" color="text-subdued">
                {label.viewInfo}
              </Text>
              {isExpanded ? <CaretUp size={16} /> : <CaretDown size={16} />}
            </StyledTouchableOpacity>
          </>
        )}
        {isExpanded && (
          <>
            {account && (
              <ApprovedAccount account={account} onPress={() => switcher.current?.present()} />
            )}
            {account && renderMore?.(account)}
            <SessionPermissions />
          </>
        )}
      </ApprovalSheet>
      <SwitchApprovedAccountsModal ref={switcher} selected={account} onSwitch={switchAccount} />
      {isFlagged && <ConnectUnsafeConfirmation ref={confirmation} onConnect={approve} />}
    </>
  );
}

/**
 * The networks that the site or dApp may use. A WalletConnect dApp requests networks, and gets the active ones among
 * them. A page gets the current network.
 */
function useGrantedChains(current: number, payload: unknown): number[] {
  const { wcRequiredChainIds } = (payload ?? {}) as { wcRequiredChainIds?: number[] };
  const active = useActiveChainIds();
  if (!wcRequiredChainIds) return [current];
  return [...new Set(wcRequiredChainIds)].filter(id => active.includes(id));
}

/** The account that the user chooses for a dApp also becomes the wallet's current one. */
function useSwitchAccount(onSwitched: (account: WalletAccount) => void) {
  const dispatch = useAppDispatch();
  return (account: WalletAccount) =>
    requestInteractions(() => {
      onSwitched(account);
      void dispatch(changeAccount(account));
      void notifySwitchedToAccount(account.address);
    }, 0);
}

const Logos = ({ icon }: { icon?: string }) => (
  <View flexDirection="row" justifyContent="center" aria-hidden>
    <View
      width={48}
      height={48}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      backgroundColor="surface-subdued"
    >
      <KestrelLogo size={28} />
    </View>
    <View
      width={52}
      height={52}
      alignItems="center"
      justifyContent="center"
      borderRadius="circle"
      borderWidth={4}
      borderColor="background-default"
      backgroundColor="surface-subdued"
      overflow="hidden"
      style={{ marginLeft: -8, marginTop: -2 }}
    >
      <ClientLogo uri={icon} size={44} />
    </View>
  </View>
);
