import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import { Button, ScreenBox, ScrollView, Text } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels from 'app/design-system/labels/appLabels';
import { useState } from 'react';
import { groupAddresses, type ListedAddress } from '../../rules/addressSelection';
import { Step } from '../Step';
import { AddressWithBalanceList } from './AddressWithBalanceList';
import { useAddressDiscovery } from './useAddressDiscovery';
import { useImportAddresses } from './useImportAddresses';

const label = appLabels.discoverAddresses;

/** Lets the person choose with which addresses of a phrase its wallet starts. */
export function DiscoverAddresses() {
  const { params } = useRoute<RouteProp<AuthParams, 'DiscoverAddresses'>>();
  const { found, selection, isLoading, toggle, select, unselect } = useAddressDiscovery(
    params.seedPhrase,
  );
  const importAddresses = useImportAddresses(params);
  const [isMoreWanted, setMoreWanted] = useState(false);
  const { active, inactive } = groupAddresses(found, selection);
  const hasActive = active.length > 0;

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
        {hasActive && <AddressWithBalanceList isPositive {...toListProps(active)} />}
        {isMoreWanted || !hasActive ? (
          <AddressWithBalanceList
            isPositive={false}
            mt={hasActive ? 'S' : undefined}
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
