/*
 * Lets the user enter the amount of a payment request and stores it, with an expiry, in the
 * receive slice. The asset must already be in the store; without it nothing is drawn. Typing and
 * switching the unit each derive a new `amount` from the last one, and `isAmountOf` decides
 * whether it can be submitted. Submitting returns to the screen that began the flow.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { AmountInput } from 'app/amounts/AmountInput';
import { startAmount, switchUnit, toInputValues, typeAmount } from 'app/amounts/enteredAmount';
import { toRawAmount } from 'app/amounts/toRawAmount';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useCurrency } from 'app/core/settings/settingsAccess';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import appLabels from 'app/design-system/labels/appLabels';
import { RECEIVE_QR_EXPIRATION } from 'app/transactions/paymentRequest/erc681';
import { setAmount, setExpiry } from 'app/transactions/receiveSlice';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { useState } from 'react';

/** The last step of a payment request: the amount. */
export function EnterReceiveAmount() {
  const asset = useAppSelector(state => state.receive.transmission);
  return asset && <AmountForm asset={asset} />;
}

function AmountForm({ asset }: { asset: Transmission }) {
  const { flow } = useRoute<RouteProp<MainParams, 'EnterReceiveAmount'>>().params;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const [{ code }] = useCurrency();
  // `typed` is the text the keypad edits, while `token` is the amount in tokens, which is checked
  // and stored.
  const [amount, setEntered] = useState(startAmount);
  // Governs both ways to submit, the keypad and the button. The error text needs a number above
  // zero as well, so an untouched field shows no alert.
  const isValid = isAmountOf(amount.token, asset);
  const submit = () => {
    dispatch(setAmount(amount.token));
    // The time runs from the confirmation, so slow typing doesn't shorten the request's life.
    dispatch(setExpiry(Date.now() + RECEIVE_QR_EXPIRATION));
    // Goes back to the screen named by `flow` and drops the steps of the request from the stack.
    navigation.popTo(flow);
  };
  return (
    <ScreenBox edges={['bottom']}>
      <View flex={1} justifyContent="center">
        <AmountInput
          {...toInputValues(amount, asset)}
          transmission={asset}
          fiatSymbol={code.toUpperCase()}
          onPressSwap={() => setEntered(switchUnit(amount, { ...asset, currency: code }))}
        />
        {!isValid && Number(amount.token) > 0 && (
          <Text role="alert" variant="body-s" color="text-critical" textAlign="center">
            {appLabels.enterAmount.invalidDefault}
          </Text>
        )}
      </View>
      <DecimalPad
        autoFocus
        value={amount.typed}
        decimals={asset.decimals}
        onSetValue={text => setEntered(typeAmount(amount, text, asset))}
        onSubmit={isValid ? submit : undefined}
      />
      <Button mt="12" mb="16" disabled={!isValid} onPress={submit}>
        {appLabels.receiveToken.enterAmount}
      </Button>
    </ScreenBox>
  );
}

/** Whether the amount is positive in the token's smallest unit, which the request uses. */
function isAmountOf(amount: string, { decimals }: Transmission): boolean {
  // Text that can't be converted makes `toRawAmount` throw, which counts as invalid here instead
  // of breaking the render.
  try {
    // Checks the converted amount, not the typed one. With 6 decimals, 0.0000001 is a tenth of the
    // smallest unit: whether the conversion yields 0 or throws, the answer is false.
    return Number(toRawAmount(amount, decimals)) > 0;
  } catch {
    return false;
  }
}
