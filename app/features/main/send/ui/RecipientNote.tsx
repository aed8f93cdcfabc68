/*
 * Shows one line of text with an icon, green for a usable recipient and in the warning colour
 * otherwise. The role changes along with the colour.
 */
import { Text, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { CheckCircle } from 'app/design-system/icons/CheckCircle';
import { Warning } from 'app/design-system/icons/Warning';

/** Says whether the address or name in the recipient's field can be used. */
export const RecipientNote = ({
  isGood = false,
  children,
}: {
  isGood?: boolean;
  /**
   * A plain string and not any node, because the same text is also passed to `Announced`.
   */
  children: string;
}) => (
  <View role={isGood ? 'status' : 'alert'} flexDirection="row" alignItems="center" gap="4">
    <Announced content={children} />
    {isGood ? (
      <CheckCircle size={16} weight="fill" color="icon-success" />
    ) : (
      <Warning size={16} weight="fill" color="icon-warning" />
    )}
    <Text variant="body-s" color={isGood ? 'text-success' : 'text-warning'} flexShrink={1}>
      {children}
    </Text>
  </View>
);
