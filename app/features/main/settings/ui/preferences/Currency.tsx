/*
 * Shows the current currency as an option row, and opens a full-height sheet with a radio row for
 * each code. Choosing a row closes the sheet and stores the code through `useCurrency`, from which
 * the option row and the selected mark both take their value. The sheet is controlled only through
 * its ref, so there is no open or closed state here.
 */
import { Currencies, CurrencyCode } from 'app/core/settings/currencies';
import { useCurrency } from 'app/core/settings/settingsAccess';
import { BottomSheet, Text, useBottomSheetModal, View } from 'app/design-system';
import { CloseButton } from 'app/design-system/header/HeaderButton';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { RadioRow } from 'app/design-system/list/RadioRow';
import type { ComponentProps } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

const label = appLabels.preferences;
/**
 * Kept outside the component so that the sheet gets the same array on each render.
 */
const FULL_HEIGHT = ['100%'];
const FLAG_SIZE = 28;

/** The currency that values are shown in. */
export function Currency(props: ComponentProps<typeof OptionItem>) {
  const [currency, setCurrency] = useCurrency();
  const sheet = useBottomSheetModal();
  // Height of the system area at the bottom edge. It is added to the list's padding, so an inset
  // of 34 gives 50 and the last row can scroll clear of it.
  const { bottom } = useSafeAreaInsets();
  const close = () => sheet.current?.dismiss();
  // Closes the sheet in either case, but stores the code only if it differs, so pressing the
  // selected row just dismisses the sheet.
  const choose = (code: CurrencyCode) => {
    close();
    if (code !== currency.code) setCurrency(code);
  };
  return (
    <>
      <OptionItem
        {...props}
        label={label.currency}
        suffix={currency.code.toUpperCase()}
        caretRight
        onPress={() => sheet.current?.present()}
      />
      <BottomSheet.Modal ref={sheet} snapPoints={FULL_HEIGHT} enableDynamicSizing={false}>
        <View justifyContent="center" mt="8" mb="16">
          <BottomSheet.Title mt="0" mb="0">
            {label.selectCurrency}
          </BottomSheet.Title>
          <View position="absolute" right={16}>
            <CloseButton onPress={close} />
          </View>
        </View>
        <BottomSheet.ScrollView contentContainerStyle={{ paddingBottom: bottom + 16 }}>
          {Object.values(CurrencyCode).map(code => (
            <CurrencyRow
              key={code}
              code={code}
              isSelected={code === currency.code}
              onPress={() => choose(code)}
            />
          ))}
        </BottomSheet.ScrollView>
      </BottomSheet.Modal>
    </>
  );
}

interface CurrencyRowProps {
  /**
   * Also the key into `Currencies`, so each value of the enum needs an entry there, or its row
   * fails when it reads the flag.
   */
  code: CurrencyCode;
  isSelected: boolean;
  onPress: () => void;
}

const CurrencyRow = ({ code, isSelected, onPress }: CurrencyRowProps) => (
  <RadioRow isSelected={isSelected} height={56} onPress={onPress}>
    <RemoteImage
      source={Currencies[code].nationalFlagUri}
      contentFit="cover"
      style={{ width: FLAG_SIZE, height: FLAG_SIZE, borderRadius: FLAG_SIZE / 2 }}
    />
    <Text variant="body-m-strong">{code.toUpperCase()}</Text>
  </RadioRow>
);
