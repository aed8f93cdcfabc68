/*
 * Scans a phrase for addresses, lists them in groups and passes the chosen ones on to become a
 * wallet. `useAddressDiscovery` owns the results and the selection; this screen derives the groups
 * from both on each render, and the lists report presses back to the hook. If balances are
 * missing, a warning above the lists starts another scan. The button at the bottom hands the
 * results and the selection to `useImportAddresses`, which either starts the setup of a first
 * wallet or adds one to those that exist.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { AuthParams } from 'app/core/navigation/routes';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, ScrollView, Text } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { WarningView } from 'app/design-system/layout/WarningView';
import type { DiscoveredAddress } from 'app/wallets/secrets/discoverAddresses';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useState } from 'react';
import {
  type AddressSelection,
  groupAddresses,
  type ListedAddress,
  toDefaultAccounts,
} from '../../rules/addressSelection';
import { Step } from '../StepScreen';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';
import { AddressWithBalanceList } from './AddressWithBalanceList';
import { useAddressDiscovery } from './useAddressDiscovery';

const label = appLabels.discoverAddresses;

/** Lets the person choose with which addresses of a phrase its wallet starts. */
export function DiscoverAddresses() {
  const { params } = useRoute<RouteProp<AuthParams, 'DiscoverAddresses'>>();
  const discovery = useAddressDiscovery(params.seedPhrase);
  const { found, selection, isLoading, isIncomplete, toggle, select, unselect } = discovery;
  const importAddresses = useImportAddresses(params);
  // Nothing sets this back, so the inactive group stays open once the user has asked for it, even
  // if a retry changes the groups.
  const [isMoreWanted, setMoreWanted] = useState(false);
  const { active, unread, inactive } = groupAddresses(found, selection);
  // Decides whether the inactive group may hide behind the button. During the first scan nothing
  // is found and `isIncomplete` is still false, so the inactive list is rendered and shows its
  // placeholder rows. If that scan fails, `isIncomplete` turns true, and the warning takes the
  // place of the empty list.
  const hasOthers = active.length > 0 || isIncomplete;

  // Binds the callbacks to one group: selecting or unselecting all passes just the addresses of
  // `data`, so the choices in the other groups stay. `toggle` is passed as it is, because its
  // stable identity lets the memoized rows skip renders.
  const toListProps = (data: ListedAddress[]) => {
    const addresses = data.map(({ address }) => address);
    return {
      data,
      isLoading,
      allSelected: data.every(({ selected }) => selected),
      onSelectItem: toggle,
      onSelectAll: () => select(addresses),
      onUnselectAll: () => unselect(addresses),
    };
  };

  return (
    <ScreenBox>
      <TopHeader>
        <Step total={2} currentStep={2} />
      </TopHeader>
      <Text variant="h4" role="heading" textAlign="center" mt="XL" mb="S">
        {label.screenTitle}
      </Text>
      <ScrollView flex={1} showsVerticalScrollIndicator={false}>
        {isIncomplete && (
          <WarningView
            mt="S"
            title={label.incomplete.title}
            message={label.incomplete.description}
            suffix={
              <Text variant="body-s-strong" color="text-highlight" alignSelf="center" ml="12">
                {isLoading ? commonLabel.loadingWithDot : appLabels.failure.tryAgain}
              </Text>
            }
            onPress={discovery.tryAgain}
          />
        )}
        {active.length > 0 && <AddressWithBalanceList isPositive {...toListProps(active)} />}
        {unread.length > 0 && <AddressWithBalanceList {...toListProps(unread)} />}
        {isMoreWanted || !hasOthers ? (
          <AddressWithBalanceList
            isPositive={false}
            mt={hasOthers ? 'S' : undefined}
            {...toListProps(inactive)}
          />
        ) : (
          inactive.length > 0 && (
            <Button
              variant="secondary"
              size="small"
              alignSelf="center"
              mt="XL"
              onPress={() => setMoreWanted(true)}
            >
              {label.viewMore}
            </Button>
          )
        )}
      </ScrollView>
      <Button
        mt="L"
        mb="L"
        disabled={selection.size === 0}
        onPress={() => void importAddresses(found, selection)}
      >
        {label.continue}
      </Button>
    </ScreenBox>
  );
}

/** Adds the wallet. If it is the device's first wallet, the user has to choose an app lock first. */
function useImportAddresses({ seedPhrase, isAddMore }: AuthParams['DiscoverAddresses']) {
  const dispatch = useAppDispatch();
  const { createWallet } = useOnboarding();
  const runBehindOverlay = useBehindOverlay();

  // Takes the results and the selection as arguments, so it works with what was on screen at the
  // press. The button is disabled while the selection is empty.
  return async (found: DiscoveredAddress[], selection: AddressSelection) => {
    const defaultAccounts = toDefaultAccounts(found, selection);
    // The first wallet isn't added here. `createWallet` receives the phrase and the accounts, and
    // this function opens no screen afterwards.
    if (!isAddMore) {
      const onboardingMode = OnBoardingMode.IMPORT;
      await createWallet({ onboardingMode, type: 'create_wallet', seedPhrase, defaultAccounts });
      return;
    }
    await runBehindOverlay(async () => {
      try {
        // `unwrap` turns a rejected action into a thrown error. Without it, a failure would pass
        // the `catch` and the completion screen would open anyway.
        await dispatch(addNewWallet({ seed: seedPhrase, defaultAccounts })).unwrap();
        // Reached only once the wallet has been added. The set becomes an array, because
        // navigation params should be serializable.
        rootNavigate('SetupCompleted', { type: 'importSeed', addresses: [...selection] });
      } catch (error) {
        Log.error('DiscoverAddresses', 'onPressContinue', error);
        // No navigation happens on failure, so the user's selection is still there for another
        // attempt.
        showRefusal(error);
      }
    });
  };
}
