/*
 * Shows an address in short form beside a copy icon and puts the full address on the clipboard
 * when pressed. Just the visible text goes through `formatAddress`; the accessibility label and
 * the copy take the address exactly as the caller passed it. The remaining touchable props are
 * spread after the defaults, so a caller can replace the layout, the label and even the press
 * handler.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { copyText } from 'app/core/toast/copyText';
import { Text, View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { CopySimple } from 'app/design-system/icons/CopySimple';
import appLabels from 'app/design-system/labels/appLabels';
import { DashedLine } from 'app/design-system/line/Divider';
import {
  StyledTouchableOpacity,
  type StyledTouchableOpacityProps,
} from 'app/design-system/touchable/StyledTouchableOpacity';

type CopyableAddressProps = Omit<StyledTouchableOpacityProps, 'children'> & {
  address: string;
  textProps?: TextProps;
  /**
   * Set this only in a sheet with its own `<ToastContainer $custom>`. Otherwise the toast appears later, in the next
   * sheet that has one.
   */
  useCustomToast?: boolean;
  /**
   * Typed from the second parameter of `formatAddress`, so a change there shows up here at compile
   * time.
   */
  formatOption?: Parameters<typeof formatAddress>[1];
  dashed?: boolean;
};

/** A shortened address. Tapping it copies the full address. */
export function CopyableAddress({
  address,
  textProps,
  useCustomToast = false,
  formatOption,
  dashed = false,
  ...props
}: CopyableAddressProps) {
  const content = appLabels.transactionDetails.copiedAddress;
  // Copies the prop as it is, so a caller that wants checksum case must convert the address first,
  // as `AddressRow` does.
  const copy = () => copyText(address, { content, $custom: useCustomToast });
  return (
    <StyledTouchableOpacity
      flexDirection="row"
      alignItems="center"
      gap="4"
      accessibilityLabel={`Copy address ${address}`}
      onPress={copy}
      {...props}
    >
      <View>
        <Text fontVariant={['tabular-nums']} {...textProps}>
          {formatAddress(address, formatOption)}
        </Text>
        {dashed && <DashedLine color="icon-on-subdued" />}
      </View>
      <CopySimple size={16} color="icon-subdued" />
    </StyledTouchableOpacity>
  );
}
