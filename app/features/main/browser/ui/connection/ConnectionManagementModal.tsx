/*
 * Offers the account and network switch in a bottom sheet, in one of two forms. With a session, a
 * choice is written to the session first and then becomes the wallet's current one. Without a
 * session, it goes straight to the wallet. Both forms end in `makeCurrent` or `switchNetwork`, so
 * the wallet's state and the tracking are handled the same way in either case.
 */
import type { ChainConfig } from 'app/chains/ChainConfig';
import { DEFAULT_KESTREL_CHAIN_CONFIG } from 'app/chains/defaultChainConfigs';
import { updateCurrentChainConfig } from 'app/chains/state/chainThunks';
import { useChainConfigByChainId, useCurrentChainConfig } from 'app/chains/ui/useChainConfigs';
import { notifySwitchedToAccount } from 'app/connections/notifySwitchedToAccount';
import { sessionsManager } from 'app/connections/sessionsManager';
import { DAppInfo } from 'app/connections/ui/DAppInfo';
import { store } from 'app/core/store/access';
import { BottomSheet, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import type { BottomSheetModalHandle } from 'app/design-system/sheet/sheetHandles';
import { nextFrame, requestInteractions } from 'app/design-system/time/waiting';
import { setCurrentAccount } from 'app/wallets/state/authSlice';
import { useAccount, useCurrentAccount } from 'app/wallets/ui/useWallets';
import type { WalletAccount } from 'app/wallets/walletRecords';
import type { Session } from 'kits/dapp';
import type { Ref } from 'react';
import type { WebMetadata } from '../../rules/siteRecords';
import { browserTracking } from '../../state/browserTracking';
import { AccountNetworkSwitch } from './AccountNetworkSwitch';
import { PermissionsModal } from './PermissionsModal';

interface ConnectionManagementModalProps {
  ref: Ref<BottomSheetModalHandle>;
  /** The session between the page in front and the wallet. */
  session?: Session;
  /** The metadata that the page in front has posted. */
  site?: WebMetadata;
}

/**
 * Lets the user choose another account and another network. They become the wallet's current ones. If the page in front
 * is connected, its session changes, too.
 */
export const ConnectionManagementModal = ({
  ref,
  session,
  site,
}: ConnectionManagementModalProps) => (
  <BottomSheet.Modal
    ref={ref}
    onChange={index => {
      // Other index changes, such as those on closing, don't count as a visit.
      if (index === 0) browserTracking.accessPageConnectionManagement();
    }}
  >
    <BottomSheet.StyledView px="20" pb="12">
      <BottomSheet.Title>{appLabels.connectionManagement.title}</BottomSheet.Title>
      {session ? (
        <ManageCurrentSession session={session} site={site} />
      ) : (
        <ManageDefaultConnection site={site} />
      )}
    </BottomSheet.StyledView>
  </BottomSheet.Modal>
);

/**
 * Makes an account the wallet's current one, a frame after the call. The notice to the connections
 * isn't awaited: it doesn't hold up the tracking, and if its promise rejects, the caller's `catch`
 * doesn't see it.
 */
async function makeCurrent(account: WalletAccount): Promise<void> {
  await nextFrame();
  store.dispatch(setCurrentAccount(account));
  void notifySwitchedToAccount(account.address);
  browserTracking.clickWalletOnSwitchWallet(account.address);
}

/**
 * The click is reported once the update has settled. If the awaited dispatch throws, nothing is
 * reported.
 */
async function switchNetwork(config: ChainConfig): Promise<void> {
  await store.dispatch(updateCurrentChainConfig(config));
  browserTracking.clickNetworkOnSwitchNetwork(config);
}

/**
 * Works on the first account and the first chain ID of the session, which are taken as the active
 * ones.
 */
function ManageCurrentSession({ session, site }: { session: Session; site?: WebMetadata }) {
  const permissions = useBottomSheetModal();
  const account = useAccount(session.accounts[0] ?? '');
  const chainId = session.chainIds[0];
  // There are two fallbacks to the default chain: this one for a session without a chain ID, and
  // the one in the markup below for an ID that has no known config.
  const chain = useChainConfigByChainId(chainId ?? DEFAULT_KESTREL_CHAIN_CONFIG.chainId);
  // Covers a session without accounts as well as one whose address belongs to none of the wallet's
  // accounts. The sheet then shows its title alone.
  if (!account) return null;

  async function selectAccount(chosen: WalletAccount): Promise<void> {
    try {
      // The session comes first. If its update fails, the error is logged and the wallet's current
      // account stays as it was.
      await sessionsManager.updateSessionActiveAccount(session.id, chosen.address);
      await makeCurrent(chosen);
    } catch (error) {
      Log.error('ManageCurrentSession - onSelectAccount - error', error);
    }
  }
  async function selectNetwork(config: ChainConfig): Promise<void> {
    try {
      // The new list holds the chosen ID alone, so it is also the first entry, the one that
      // `session.chainIds[0]` reads above.
      await sessionsManager.updateSession(session.id, { chainIds: [config.chainId] });
      // `makeCurrent` waits for a frame by itself, but `switchNetwork` doesn't, so the wait stands
      // here.
      await nextFrame();
      await switchNetwork(config);
    } catch (error) {
      Log.error('ManageCurrentSession - onSelectNetwork - error', error);
    }
  }

  return (
    <>
      {site && <DAppInfo data={site} onViewDetail={() => permissions.current?.present()} />}
      <AccountNetworkSwitch
        account={account}
        chain={chain ?? DEFAULT_KESTREL_CHAIN_CONFIG}
        onSelectAccount={selectAccount}
        onSelectNetwork={selectNetwork}
      />
      <PermissionsModal ref={permissions} session={session} site={site} />
    </>
  );
}

/**
 * Shows the wallet's current account and network, and nothing until both are there. `DAppInfo`
 * gets no `onViewDetail` here, because without a session there are no permissions to show.
 */
function ManageDefaultConnection({ site }: { site?: WebMetadata }) {
  const account = useCurrentAccount();
  const chain = useCurrentChainConfig();
  if (!account || !chain) return null;
  return (
    <>
      {site && <DAppInfo data={site} />}
      <AccountNetworkSwitch
        account={account}
        chain={chain}
        onSelectAccount={chosen => requestInteractions(() => makeCurrent(chosen), 0)}
        onSelectNetwork={config => requestInteractions(() => switchNetwork(config), 0)}
      />
    </>
  );
}
