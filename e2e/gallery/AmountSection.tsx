/*
 * Puts one list of awkward values through the amount and the price formatter, so that each row
 * shows the input next to both results. The two buttons on top change the app's own balance and
 * currency settings through hooks, and the components below take part in them. Only the growing
 * balance at the end uses local state.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { useAsteriskBalance, useCurrency } from 'app/core/settings/settingsAccess';
import { Button, Text, View } from 'app/design-system';
import { useState } from 'react';
import { Example } from './Example';

/**
 * Strings keep every digit: as a number, the 30-digit value would be rounded. The list also covers
 * zero, a negative value, text that is no number, and a missing value.
 */
const amounts = [
  '1234.5678',
  '0.123456',
  '0.00001234567',
  '1500000000',
  '123456789012345678901234567890',
  '0',
  '-42.5',
  'unreadable',
  undefined,
];

export function AmountSection() {
  const [isHidden, toggleBalance] = useAsteriskBalance();
  // The button switches between two currencies. Whatever else is set, such as a third currency,
  // the first press leads to `usd`.
  const [currency, setCurrency] = useCurrency();
  // Kept as a string because "Longer" appends to it: 1234567 becomes 123456789, then 12345678989.
  // Adding 89 as a number would not make it longer.
  const [digits, setDigits] = useState('1234567');
  // The missing value gets the key '' and the caption "nothing", but both formatters receive
  // `undefined` itself.
  return (
    <>
      <View flexDirection="row" gap="S" mb="L">
        <Button flex={1} onPress={toggleBalance}>
          {isHidden ? 'Show balances' : 'Hide balances'}
        </Button>
        <Button
          flex={1}
          variant="secondary"
          onPress={() => setCurrency(currency.code === 'usd' ? 'vnd' : 'usd')}
        >
          {currency.name}
        </Button>
      </View>
      <Example title="Value, amount, price">
        {amounts.map(amount => (
          <View key={amount ?? ''} flexDirection="row" gap="S" mb="S">
            <Text flex={1} variant="body-xs" color="text-subdued" numberOfLines={1}>
              {amount ?? 'nothing'}
            </Text>
            <View flex={1}>
              <PrettyAmount asterisk suffix="KEL" textAlign="right">
                {amount}
              </PrettyAmount>
            </View>
            <View flex={1}>
              <PrettyPrice asterisk acceptContinuousZerosAfterDot={4} textAlign="right">
                {amount}
              </PrettyPrice>
            </View>
          </View>
        ))}
      </Example>
      <Example title="A run of zeros in other sizes">
        {(['body-xs', 'body-m-strong', 'display-m'] as const).map(variant => (
          <PrettyPrice
            key={variant}
            variant={variant}
            acceptContinuousZerosAfterDot={4}
            prefix="≈"
            prefixGap
          >
            {0.00001234567}
          </PrettyPrice>
        ))}
      </Example>
      <Example title="A balance that shrinks until it fits">
        <PrettyAmount autoAdjust variant="display-xl" nonExponential suffix="KEL" testID="balance">
          {digits}
        </PrettyAmount>
        <Button mt="S" variant="secondary" onPress={() => setDigits(last => `${last}89`)}>
          Longer
        </Button>
      </Example>
    </>
  );
}
