/*
 * Lets the user pick a fee speed or type fee values and a nonce, and shows the total cost along
 * the way. All input lives in one `FeeForm`, which the functions of `feeForm` open, change and
 * interpret; the components here draw the result. The Done button passes the form to `onSubmit`,
 * and the close button calls `onClose` without it.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { PrettyPrice } from 'app/amounts/PrettyPrice';
import { safeNumber } from 'app/amounts/safeNumber';
import { useAppSelector } from 'app/core/store/hooks';
import { BottomSheet, Button, Text, View } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { getBottomsheetBottomPadding } from 'app/design-system/screen/screenSizes';
import { LayerTitle } from 'app/design-system/sheet/ModalLayer';
import { Segment } from 'app/design-system/tabs/Segment';
import { useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type CustomParams, GasFeeType, GasSpeed, SpeedIcons, weiToGwei } from '../feeData';
import type { FeeCoin } from '../useFees';
import { FeeFieldInput } from './FeeFieldInput';
import {
  chooseSpeed,
  editFee,
  type FeeForm,
  openFeeForm,
  type Proposal,
  readForm,
} from './feeForm';

const label = appLabels.editTransaction;

interface EditTransactionFormProps {
  proposal: Proposal;
  customParams: CustomParams;
  coin: FeeCoin;
  /** Whether the sender is a Ziveder account. Its nonce can't be edited: `sending/queue.ts` chooses it. */
  isMPCAccount: boolean;
  onSubmit: (form: FeeForm) => void;
  onClose: () => void;
}

export function EditTransactionForm({
  proposal,
  customParams,
  coin,
  isMPCAccount,
  onSubmit,
  onClose,
}: EditTransactionFormProps) {
  const { bottom } = useSafeAreaInsets();
  // The initializer runs once, on mount, so later changes to `proposal` or `customParams` don't
  // discard what the user typed. A new `proposal` still has an effect, because `readForm` gets it
  // on each render.
  const [form, setForm] = useState(() => openFeeForm(proposal, customParams));
  const { speed } = form;
  // `readForm` isn't told about `isMPCAccount`. Hiding the nonce field changes the display, not
  // the form that `onSubmit` receives.
  const { type, fields, isValid, total } = readForm(form, proposal);
  const { feeData } = proposal;
  // Offers just the speeds that the proposal has fees for. The position in this array links a tab
  // to its speed in both directions, so the tabs must be built from this same array.
  const speeds = Object.values(GasSpeed).filter(option => feeData[option]);

  // Typing uses the updater form of `setForm`, so keystrokes that arrive before the next render
  // build on each other. A tab index without a speed counts as `NORMAL`.
  // `keyboardShouldPersistTaps` lets a tap reach a button or tab while the keyboard is open,
  // instead of just closing the keyboard.
  return (
    <View flex={1}>
      <Header isValid={isValid} onClose={onClose} onDone={() => onSubmit(form)} />
      <BottomSheet.ScrollView
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        contentContainerStyle={{
          paddingHorizontal: 20,
          paddingBottom: bottom + getBottomsheetBottomPadding() + 32,
        }}
      >
        <Segment
          items={speeds.map(option => ({ value: option, title: option.toUpperCase() }))}
          activedIndex={speeds.indexOf(speed)}
          onChangeIndex={index =>
            setForm(chooseSpeed(form, speeds[index] ?? GasSpeed.NORMAL, proposal))
          }
        />
        <TotalFee
          type={type}
          speed={speed}
          total={total}
          coin={coin}
          baseFee={feeData.normal?.baseFeePerGas}
        />
        {fields.map(
          field =>
            (field.name !== 'nonce' || !isMPCAccount) && (
              <FeeFieldInput
                key={field.name}
                {...field}
                onChange={text => setForm(last => editFee(last, field.name, text, proposal))}
              />
            ),
        )}
        {speed !== GasSpeed.CUSTOM && <FeeEstimationInterval />}
      </BottomSheet.ScrollView>
    </View>
  );
}

interface HeaderProps {
  /**
   * Controls the Done button alone: a form with invalid input can be closed but not submitted.
   */
  isValid: boolean;
  onClose: () => void;
  onDone: () => void;
}

/**
 * The title takes the width that the two buttons leave and is cut to one line.
 */
const Header = ({ isValid, onClose, onDone }: HeaderProps) => (
  <View flexDirection="row" alignItems="center" px="20" py="12" gap="8">
    <Button variant="plain-no-padding" onPress={onClose}>
      {label.closeButton}
    </Button>
    <LayerTitle role="heading" variant="h6" flex={1} numberOfLines={1} textAlign="center">
      {label.screenTitle}
    </LayerTitle>
    <Button variant="plain-no-padding" disabled={!isValid} onPress={onDone}>
      {label.doneButton}
    </Button>
  </View>
);

interface TotalFeeProps {
  type: GasFeeType;
  speed: GasSpeed;
  /** In whole coins. */
  total: string;
  coin: FeeCoin;
  /** In wei. */
  baseFee: string | undefined;
}

/**
 * As `total` is in whole coins, its price is a plain product: 0.002 coins at a price of 1500 make
 * 3. Without a price there is no multiplication, and `PrettyPrice` gets the empty value as it is.
 * The row with the base fee is left out for legacy fees; elsewhere, a missing base fee counts as
 * 0.
 */
function TotalFee({ type, speed, total, coin, baseFee }: TotalFeeProps) {
  const isLegacy = type === GasFeeType.LEGACY;
  // A speed has a separate name for each fee type, so a new `GasSpeed` needs an entry in both sets
  // of labels.
  const names = isLegacy ? label.legacyOptions : label.eip1559Options;
  return (
    <View my="16" p="12" gap="8" borderRadius="12" backgroundColor="surface-subdued">
      <View flexDirection="row" flexWrap="wrap" columnGap="12">
        <Text variant="body-s-strong">{`${SpeedIcons[speed]} ${names[speed]}`}</Text>
        <View alignItems="flex-end" maxWidth="100%" style={{ marginLeft: 'auto' }}>
          <PrettyAmount variant="body-s-strong" nonExponential suffix={coin.symbol}>
            {total}
          </PrettyAmount>
          <PrettyPrice
            variant="body-xs"
            color="text-subdued"
            prefix="≈"
            prefixGap
            interpolateFractionDigits
          >
            {coin.price && safeNumber(coin.price).times(total)}
          </PrettyPrice>
        </View>
      </View>
      {!isLegacy && (
        <View flexDirection="row" justifyContent="space-between">
          <Text variant="body-s" color="text-subdued">
            {label.currentBaseFee}
          </Text>
          <Text variant="body-s">{`${weiToGwei(baseFee ?? 0)} GWEI`}</Text>
        </View>
      )}
    </View>
  );
}

/** Counts down to the next update of the chain's fees. */
function FeeEstimationInterval() {
  // The store counts in milliseconds: 5000 reads as 5. The quotient isn't rounded, so the text
  // shows whole seconds as long as the store holds multiples of 1000.
  const seconds = useAppSelector(state => state.gasEstimation.timeToNewFetch / 1000);
  // Exactly 1 takes the singular, while 0 takes the plural.
  const { singular, plural } = label.seconds;
  return (
    <Text variant="body-s" color="text-subdued" textAlign="center" mt="16">
      {`${label.newEstimateIn}: ${seconds} ${seconds === 1 ? singular : plural}`}
    </Text>
  );
}
