import { Text } from 'app/design-system';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ReactNode } from 'react';

export const ITEM_HEIGHT = 56;

interface ChoiceRowProps {
  title: string;
  /** Distinguishes rows with the same title, such as a contract's address. */
  detail?: string;
  onPress: () => void;
  /** The picture before the title. */
  children: ReactNode;
}

/** A network or a token to choose. */
export const ChoiceRow = ({ title, detail, onPress, children }: ChoiceRowProps) => (
  <StyledTouchableOpacity
    height={ITEM_HEIGHT}
    flexDirection="row"
    alignItems="center"
    gap="12"
    hitSlop={0}
    onPress={onPress}
  >
    {children}
    <Text variant="body-m-strong" numberOfLines={1} flex={1}>
      {title}
    </Text>
    {detail && (
      <Text variant="body-s" color="text-subdued">
        {detail}
      </Text>
    )}
  </StyledTouchableOpacity>
);
