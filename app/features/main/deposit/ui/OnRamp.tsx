/*
 * Explains buying with fiat money and sends the user on to choose an asset. The button records the
 * click first and then opens SelectOnRampAssets, the same screen that the back button of BuyToken
 * returns to.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScrollView, Text, View } from 'app/design-system';
import { CreditCard } from 'app/design-system/icons/CreditCard';
import appLabels from 'app/design-system/labels/appLabels';
import { DepositMethodIcon } from './DepositMethodIcon';

/**
 * These texts share one label group with ReceiveScreen, so renaming or removing a key there
 * affects both screens.
 */
const label = appLabels.receiveScreen;

/** Leads to purchases with fiat money. */
export function OnRamp() {
  const navigation = useCompositedMainNavigation();
  const open = () => {
    trackClick(TrackingCategory.Deposit, 'Deposit from On Ramp');
    navigation.navigate('SelectOnRampAssets');
  };
  return (
    <View flex={1}>
      <ScrollView contentContainerStyle={{ alignItems: 'center', gap: 16, padding: 20 }}>
        <DepositMethodIcon icon={CreditCard} />
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.onRampDescription}
        </Text>
      </ScrollView>
      <View px="20" pb="16">
        <Button onPress={open}>{label.selectAssets}</Button>
      </View>
    </View>
  );
}
