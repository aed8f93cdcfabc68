import type { ReactNode } from 'react';
import { pressBySpace } from '../base/pressByKey';
import { StyledPressable, type StyledPressableProps } from '../base/View';
import { SelectionBar } from './SelectionBar';

type RadioRowProps = Omit<StyledPressableProps, 'children' | 'onPress'> & {
  isSelected: boolean;
  onPress: () => void;
  children: ReactNode;
};

/** One row of a list that one thing is chosen from. */
export const RadioRow = ({ isSelected, onPress, children, ...props }: RadioRowProps) => (
  <StyledPressable
    flexDirection="row"
    alignItems="center"
    gap="12"
    px="20"
    role="radio"
    aria-checked={isSelected}
    // It reaches from edge to edge, where a focus ring around it would be cut.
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
