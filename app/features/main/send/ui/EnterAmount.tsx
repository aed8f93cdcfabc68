import { type RouteProp, useRoute } from '@react-navigation/native';
import { AmountInput } from 'app/amounts/AmountInput';
import {
  type EnteredAmount,
  putAmount,
  startAmount,
  switchUnit,
  toFiat,
  typeAmount,
} from 'app/amounts/enteredAmount';
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useCurrency } from 'app/core/settings/settingsAccess';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { Button, ScreenBox, ScrollView, Text, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Form } from 'app/design-system/form/Form';
import { ShareNetwork } from 'app/design-system/icons/ShareNetwork';
import { Wallet } from 'app/design-system/icons/Wallet';
import { DecimalPad } from 'app/design-system/keypad/DecimalPad';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { useNativeToken } from 'app/holdings/ui/useTokens';
import type { Transmission } from 'app/transactions/transfer/Transmission';
import { setAmount } from 'app/transactions/transfer/transferSlice';
import {
  useSendTransmission,
  useTransferTransactionRequest,
} from 'app/transactions/transfer/useTransfer';
import { useOwnerAddress } from 'app/wallets/ui/useWallets';
import { type ReactNode, useCallback } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { type FundsProblem, findFundsProblem, getMaximum } from '../rules/funds';
import { Recipient } from './Recipient';

const label = appLabels.enterAmount;

/** The third step of a send: how much. */
export function EnterAmount() {
  const { params } = useRoute<RouteProp<MainParams, 'EnterAmount'>>();
  const asset = useSendTransmission();
  const recipient = useAppSelector(state => state.transfer.recipient);
  if (!asset || !recipient) return null;
  return (
    // Only what shows the amount is drawn anew with each key.
    <Form.Controller<AmountForm> defaultValues={{ amount: startAmount(params?.amount) }}>
      <AmountScreen asset={asset} recipient={recipient} />
    </Form.Controller>
  );
}

interface AmountForm {
  amount: EnteredAmount;
}

function useAmount() {
  const { setValue } = useFormContext<AmountForm>();
  const amount = useWatch<AmountForm, 'amount'>({ name: 'amount' });
  const change = useCallback((next: EnteredAmount) => setValue('amount', next), [setValue]);
  return [amount, change] as const;
}

/** What the chain says, which comes while the amount is typed. */
function useCosts(asset: Transmission, to: string) {
  const coin = useNativeToken(asset.chainId);
  const estimate = useTransferTransactionRequest({
    from: useOwnerAddress(),
    to,
    amount: '0',
    asset,
  });
  const { totalFee, isInitialized, error } = estimate;
  return { coin, totalFee, isInitialized, error };
}

type Costs = ReturnType<typeof useCosts>;

interface PartProps {
  asset: Transmission;
  costs: Costs;
}

function AmountScreen({ asset, recipient }: { asset: Transmission; recipient: string }) {
  const costs = useCosts(asset, recipient);
  const { coin, totalFee, isInitialized } = costs;
  return (
    <ScreenBox edges={['bottom']}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: 24 }}
      >
        <Recipient address={recipient} />
        <Separator />
        <TypedAmount asset={asset} costs={costs} />
        <Separator />
        <View py="12" gap="12">
          <InfoRow icon={<Wallet size={16} color="icon-subdued" />} title={label.yourBalance}>
            <PrettyAmount
              variant="body-s-strong"
              textAlign="right"
              suffix={asset.standard === 'erc1155' ? undefined : asset.symbol}
            >
              {asset.balance ?? 0}
            </PrettyAmount>
          </InfoRow>
          <InfoRow
            icon={<ShareNetwork size={16} color="icon-subdued" />}
            title={label.estNetworkFee}
          >
            {isInitialized ? (
              <ReanimatedView entering={FadeIn.duration(200)}>
                <PrettyAmount
                  variant="body-s-strong"
                  textAlign="right"
                  interpolateFractionDigits
                  interpolateFractionDigitsBuffer={8}
                  suffix={totalFee && coin?.symbol}
                >
                  {totalFee?.native}
                </PrettyAmount>
              </ReanimatedView>
            ) : (
              <Shimmer initialLayout={FEE_PLACE} />
            )}
          </InfoRow>
        </View>
        <Separator />
        <Problem asset={asset} costs={costs} />
      </ScrollView>
      <Pad asset={asset} />
      <PreviewButton asset={asset} costs={costs} />
    </ScreenBox>
  );
}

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
    <Text variant="body-s" color="text-subdued" flex={1}>
      {title}
    </Text>
    {children}
  </View>
);

function TypedAmount({ asset, costs: { totalFee } }: PartProps) {
  const [amount, change] = useAmount();
  const [{ code }] = useCurrency();
  const fee = totalFee?.wei;
  return (
    <AmountInput
      tokenValue={amount.unit === 'token' ? amount.typed : amount.token}
      fiatValue={amount.unit === 'fiat' ? amount.typed : toFiat(amount.token, asset)}
      inputValueType={amount.unit}
      transmission={asset}
      fiatSymbol={code.toUpperCase()}
      onPressMax={() => change(putAmount(amount, getMaximum({ asset, fee }), asset))}
      isMaxDisabled={asset.isNative && fee === undefined}
      onPressSwap={() => change(switchUnit(amount, asset))}
    />
  );
}

function useProblem({ asset, costs: { coin, totalFee } }: PartProps): FundsProblem | undefined {
  const [{ token }] = useAmount();
  return findFundsProblem(token, { asset, coinBalance: coin?.rawBalance, fee: totalFee?.wei });
}

function Problem(props: PartProps) {
  const problem = useProblem(props);
  if (!problem) return null;
  const isWarning = problem === 'insufficientGasFee';
  const symbol = props.costs.coin?.symbol ?? label.nativeBalance;
  const texts = {
    invalid: label.invalidDefault,
    insufficientBalance: label.insufficientBalance,
    insufficientGasFee: formatString(label.insufficientGasFee, symbol),
  };
  return (
    <ReanimatedView entering={FadeIn} exiting={FadeOut} role="alert" mt="12">
      <Text
        variant="body-s"
        textAlign="center"
        color={isWarning ? 'text-warning' : 'text-critical'}
      >
        {texts[problem]}
      </Text>
    </ReanimatedView>
  );
}

function Pad({ asset }: { asset: Transmission }) {
  const [amount, change] = useAmount();
  return (
    <DecimalPad
      autoFocus
      value={amount.typed}
      decimals={asset.decimals}
      hideDecimal={!asset.isFungible}
      onSetValue={text => change(typeAmount(amount, text, asset))}
    />
  );
}

function PreviewButton(props: PartProps) {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const [{ token }] = useAmount();
  const problem = useProblem(props);
  const { isInitialized, error } = props.costs;
  // The last step refuses a fee that can't be paid; here it only warns.
  const isBlocked = problem !== undefined && problem !== 'insufficientGasFee';
  const open = () => {
    trackingManager.sendEvent(TrackingActionType.Click, TrackingCategory.Send, 'Enter Amount', {
      action_properties: { token_value: token },
    });
    dispatch(setAmount(token));
    navigation.navigate('PreviewTransaction');
  };
  return (
    <Button
      mt="12"
      mb="16"
      disabled={!(Number(token) > 0) || isBlocked || !isInitialized || Boolean(error)}
      onPress={open}
    >
      {label.preview}
    </Button>
  );
}
