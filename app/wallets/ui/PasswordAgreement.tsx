/*
 * Shows a checkbox and its sentence as one row, where a press on either calls `onChange` with the
 * opposite of `isGiven`. The row keeps no state: the tick changes only when the caller passes the
 * new value back.
 */
import { StyledPressable, Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { Checkbox } from 'app/design-system/choice/Checkbox';
import appLabels from 'app/design-system/labels/appLabels';

/**
 * Also the checkbox's label: the pressable sentence is hidden from screen readers, which would
 * otherwise meet the same control twice.
 */
const text = appLabels.message.termsAgreement;

type PasswordAgreementProps = Omit<ViewProps, 'children'> & {
  isGiven: boolean;
  onChange: (isGiven: boolean) => void;
};

/** A checkbox by which the user agrees that a lost password can't be recovered. */
export const PasswordAgreement = ({ isGiven, onChange, ...props }: PasswordAgreementProps) => (
  <View flexDirection="row" alignItems="center" gap="12" minHeight={52} {...props}>
    <Checkbox active={isGiven} aria-label={text} hitSlop={12} onPress={() => onChange(!isGiven)} />
    <StyledPressable
      flex={1}
      minHeight={44}
      justifyContent="center"
      accessible={false}
      focusable={false}
      onPress={() => onChange(!isGiven)}
    >
      <Text variant="body-s">{text}</Text>
    </StyledPressable>
  </View>
);
