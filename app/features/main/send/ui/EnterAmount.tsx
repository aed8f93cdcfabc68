/*
 * Lets the user type the amount of a payment, while it shows the balance, the estimated fee and
 * whatever prevents the payment. The amount is kept in a form, which the input, the message and
 * the keypad reach through `useAmount`. `AmountScreen` estimates the fee once and hands the result
 * to these parts, so that they all judge by the same costs. Each key changes the form, then the
 * funds are checked again, and the button follows the result. Going on puts the amount and any
 * reserved fee in the store, where the preview reads them.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { AmountInput } from 'app/amounts/AmountInput';
import {
  type EnteredAmount,
  putAmount,
  startAmount,
  switchUnit,
  toInputValues,
  typeAmount,
} from 'app/amounts/enteredAmount';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useCurrency } from 'app/core/settings/settingsAccess';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import { Form } from 'app/design-system/form/Form';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import { Wallet } from 'app/design-system/icons/Wallet';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import { isShortScreen } from 'app/design-system/keypad/KeyButton';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { useDebounce } from 'app/design-system/time/useDebounce';
import type { FeeRecord } from 'app/transactions/fees/feeData';
import { useFeeCoin } from 'app/transactions/fees/useFees';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { setAmount } from 'app/transactions/transfer/transferSlice';
import {
  useAssetWithBalance,
  useTransferTransactionRequest,
} from 'app/transactions/transfer/useTransfer';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { memo, type ReactNode, useCallback, useEffect, useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { describeFailure } from '../rules/describeFailure';
import { type FundsProblem, findFundsProblem, getMaximum, getMinimum } from '../rules/funds';
import { Recipient } from './Recipient';
import { useSendStep } from './useSendStep';

const label = appLabels.enterAmount;

/** The third step of a send: how much. */
export function EnterAmount() {
  const { params } = useRoute<RouteProp<MainParams, 'EnterAmount'>>();
  const { asset, recipient } = useSendStep();
  // The screen stays empty without an asset and a recipient, so `AmountScreen` and its hooks can
  // rely on both.
  if (!asset || !recipient) return null;
  return (
    // The amount is in a form, so that each key re-renders only the components that show it.
    <Form.Controller<AmountForm> defaultValues={{ amount: startAmount(params?.amount) }}>
      <AmountScreen asset={asset} recipient={recipient} />
    </Form.Controller>
  );
}

/**
 * The keypad edits `typed`, while `token` is what is checked against the balance and sent,
 * whichever unit the user types in.
 */
interface AmountForm {
  amount: EnteredAmount;
}

/**
 * Works like `useState`, but on the form. `useWatch` re-renders each component that calls this
 * with every key, so `AmountScreen`, which also estimates the fee, shouldn't call it.
 */
function useAmount() {
  const { setValue } = useFormContext<AmountForm>();
  const amount = useWatch<AmountForm, 'amount'>({ name: 'amount' });
  const change = useCallback((next: EnteredAmount) => setValue('amount', next), [setValue]);
  return [amount, change] as const;
}

/**
 * Estimates the fee with the smallest amount, so that the fee is known before the user has typed one. `tryAmount`
 * repeats the estimate with another amount.
 */
function useCosts(asset: Transmission, to: string) {
  // The fee prices that are fixed for this payment. While it is `undefined`, no prices are fixed.
  const [reserved, setReserved] = useState<FeeRecord>();
  // The last amount that was tried after an error. Until there is one, the minimum is used, which
  // is 0.000001 for a token with 6 decimals and a balance.
  const [tried, tryAmount] = useState<string>();
  const { transactionRequest, totalFee, isInitialized, error } = useTransferTransactionRequest({
    from: useOwnerAddress(),
    to,
    amount: tried ?? getMinimum(asset),
    asset,
    customParams: { reserved },
  });
  return {
    coin: useFeeCoin(asset.chainId),
    reserved,
    /**
     * Keeps the present fee for this payment. The maximum of a native coin is the balance less this fee, so a higher
     * fee couldn't be paid.
     */
    reserveFee: () => {
      // Only the prices are taken from the request. Without a request, all three are `undefined`.
      const { gasPrice, maxFeePerGas, maxPriorityFeePerGas } = transactionRequest ?? {};
      // A token isn't used to pay the fee, so its maximum doesn't depend on the fee and nothing
      // needs to be fixed.
      setReserved(asset.isNative ? { gasPrice, maxFeePerGas, maxPriorityFeePerGas } : undefined);
    },
    releaseFee: () => setReserved(undefined),
    tryAmount,
    totalFee,
    isInitialized,
    error,
  };
}

type Costs = ReturnType<typeof useCosts>;

interface PartProps {
  asset: Transmission;
  costs: Costs;
}

function AmountScreen({ asset: chosen, recipient }: { asset: Transmission; recipient: string }) {
  const costs = useCosts(chosen, recipient);
  // The estimate starts from the asset as it was chosen. The parts below get this one instead,
  // whose balance is shown, checked and used for the maximum.
  const asset = useAssetWithBalance(chosen);
  const { coin, totalFee, isInitialized } = costs;
  return (
    <ScreenBox edges={['bottom']}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        // Leaves space for the focus rings of buttons at the edges.
        style={{ marginHorizontal: -20 }}
        contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: 24 }}
      >
        <Recipient address={recipient} />
        <Separator />
        <TypedAmount asset={asset} costs={costs} />
        <Separator />
        <View py="8" gap="12">
          <InfoRow icon={<Wallet size={16} color="icon-subdued" />} title={label.yourBalance}>
            <PrettyAmount
              variant="body-s-strong"
              textAlign="right"
              suffix={asset.standard === 'erc1155' ? undefined : asset.symbol}
            >
              {asset.balance}
            </PrettyAmount>
          </InfoRow>
          <InfoRow
            icon={<ShareNetwork size={16} color="icon-subdued" />}
            title={label.estNetworkFee}
          >
            {isInitialized ? (
              <ReanimatedView maxWidth="100%" entering={FadeIn.duration(200)}>
                <PrettyAmount
                  variant="body-s-strong"
                  textAlign="right"
                  interpolateFractionDigits
                  maximumFractionDigits={8}
                  suffix={totalFee && coin.symbol}
                >
                  {totalFee?.native}
                </PrettyAmount>
              </ReanimatedView>
            ) : (
              <Shimmer initialLayout={FEE_PLACE} />
            )}
          </InfoRow>
        </View>
      </ScrollView>
      <Problem asset={asset} costs={costs} />
      <PadAndButton asset={asset} costs={costs} />
    </ScreenBox>
  );
}

/**
 * The size of the shimmer that holds the place of the fee until the estimate is there.
 */
const FEE_PLACE = { width: 80, height: 18 };

const Separator = () => <View height={1} backgroundColor="border-subdued" />;

const InfoRow = ({
  icon,
  title,
  children,
}: {
  icon: ReactNode;
  title: string;
  children: ReactNode;
}) => (
  <View flexDirection="row" alignItems="center" gap="8">
    {icon}
    <Text variant="body-s" color="text-subdued">
      {title}
    </Text>
    <View flex={1} alignItems="flex-end">
      {children}
    </View>
  </View>
);

function TypedAmount({ asset, costs: { totalFee, reserveFee } }: PartProps) {
  const [amount, change] = useAmount();
  const [{ code }] = useCurrency();
  // This leaves out `reserve`, while `useProblem` compares with `wei`. If `getMaximum` or
  // `findFundsProblem` changes, both have to be kept in step, or the maximum could be reported as
  // too much.
  const maximum = getMaximum({ asset, fee: totalFee?.reserve });
  const priced = { ...asset, currency: code };
  return (
    <AmountInput
      minHeight={isShortScreen() ? 96 : 144}
      {...toInputValues(amount, asset)}
      transmission={asset}
      fiatSymbol={code.toUpperCase()}
      onPressMax={() => {
        // Only an unknown maximum stops here. A maximum of '0' is a string with text and therefore
        // truthy, so it is entered like any other.
        if (!maximum) return;
        change(putAmount(amount, maximum, priced));
        // The amount has just been computed from the present fee. Switching the unit afterwards
        // keeps this reservation, and typing gives it up.
        reserveFee();
      }}
      isMaxDisabled={!maximum}
      onPressSwap={() => change(switchUnit(amount, priced))}
    />
  );
}

/**
 * `Problem` and `PadAndButton` both call this, so the message and the button can't disagree. An
 * unknown fee counts as 0, so it never leads to 'insufficientGasFee'.
 */
function useProblem({ asset, costs: { coin, totalFee } }: PartProps): FundsProblem | undefined {
  const [{ token }] = useAmount();
  return findFundsProblem(token, { asset, coinBalance: coin.rawBalance, fee: totalFee?.wei });
}

function Problem(props: PartProps) {
  const { coin, error } = props.costs;
  // A problem with the funds comes before a failed estimate, since the user can solve it by typing
  // another amount or adding coins.
  const problem = useProblem(props) ?? (error && 'unknownFee');
  if (!problem) return null;
  const texts = {
    invalid: label.invalidDefault,
    insufficientBalance: label.insufficientBalance,
    insufficientGasFee: formatString(label.insufficientGasFee, coin.symbol ?? label.nativeBalance),
    unknownFee: describeFailure(error, props.asset),
  };
  // A fee that can't be paid is shown as a warning, because the user can still go on. The other
  // problems are critical and block the button.
  return (
    <ReanimatedView entering={FadeIn} exiting={FadeOut} role="alert" my="4">
      <Announced content={texts[problem]} />
      <Text
        // Smaller on a short screen, so that the rows above stay visible.
        variant={isShortScreen() ? 'body-xs' : 'body-s'}
        textAlign="center"
        color={problem === 'insufficientGasFee' ? 'text-warning' : 'text-critical'}
      >
        {texts[problem]}
      </Text>
    </ReanimatedView>
  );
}

/** Memoized, because its parent re-renders with every key. */
const SteadyButton = memo(Button);

/**
 * Holds the keypad and the button together, since both submit through the same `open` and under
 * the same condition.
 */
function PadAndButton(props: PartProps) {
  const { asset } = props;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const [amount, change] = useAmount();
  const { token } = amount;
  const problem = useProblem(props);
  const { isInitialized, error, reserved, releaseFee, tryAmount } = props.costs;
  // A fee that can't be paid only causes a warning here. The last step refuses it.
  const isBlocked = problem !== undefined && problem !== 'insufficientGasFee';
  // An empty amount gives 0 here, so it isn't payable, although `useProblem` may find nothing
  // wrong with it.
  const isPayable = Number(token) > 0 && !isBlocked;
  // The estimate must have ended without an error. Until then neither the button nor the keypad
  // can submit.
  const isReady = isPayable && isInitialized && !error;
  // Some contracts, such as bridges, refuse small amounts. So after an error, the typed amount is tried.
  const settled = useDebounce(isPayable && error ? token : undefined, { wait: 300 });
  // Trying the amount repeats the estimate in `useCosts`. If that succeeds, the error goes away
  // and `settled` becomes `undefined`, but the tried amount is kept on purpose: going back to the
  // minimum would bring the same error again, and the two estimates would alternate.
  useEffect(() => {
    if (settled) tryAmount(settled);
  }, [settled, tryAmount]);
  // The button is memoized, which only helps if this function stays the same from render to
  // render. It must still see the latest amount and reservation when it is called.
  const open = useLatestHandler(() => {
    trackClick(TrackingCategory.Send, 'Enter Amount', { token_value: token });
    // This has to come before the navigation, because the preview reads the amount and the
    // reserved fee from the store and not from its params.
    dispatch(setAmount(token, reserved));
    navigation.navigate('PreviewTransaction');
  });
  return (
    <>
      <DecimalPad
        autoFocus
        value={amount.typed}
        decimals={asset.decimals}
        hideDecimal={!asset.isFungible}
        onSetValue={text => {
          // The keypad hands over the whole new text, not a single key.
          change(typeAmount(amount, text, asset));
          // A typed amount is no longer bound to the fee from which the maximum was computed, so
          // the fee may follow the network again.
          releaseFee();
        }}
        onSubmit={isReady ? open : undefined}
      />
      <SteadyButton mt="12" mb="16" disabled={!isReady} onPress={open}>
        {label.preview}
      </SteadyButton>
    </>
  );
}
