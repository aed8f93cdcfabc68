import type { ReactNode } from 'react';
import { pressBySpace } from '../base/pressByKey';
import { StyledPressable, type StyledPressableProps } from '../base/View';
import { SelectionBar } from './SelectionBar';

type RadioRowProps = Omit<StyledPressableProps, 'children' | 'onPress'> & {
  isSelected: boolean;
  onPress: () => void;
  children: ReactNode;
};

/** A row of a list in which one item can be selected. */
export const RadioRow = ({ isSelected, onPress, children, ...props }: RadioRowProps) => (
  <StyledPressable
    flexDirection="row"
    alignItems="center"
    gap="12"
    px="20"
    role="radio"
    aria-checked={isSelected}
    // The row is as wide as the screen, which would cut off a focus ring around it.
    style={{ outlineOffset: -3 }}
    {...(isSelected && { backgroundColor: 'surface-secondary-default' })}
    onPress={onPress}
    {...pressBySpace(onPress)}
    {...props}
  >
    {isSelected && <SelectionBar />}
    {children}
  </StyledPressable>
);
