import { View } from '../base/View';

/** Marks the selected row of a list at its left edge. */
export const SelectionBar = () => (
  <View
    testID="selectionBar"
    position="absolute"
    left={0}
    top={0}
    bottom={0}
    width={4}
    borderRadius="8"
    style={{ backgroundColor: '#5294F8' }}
  />
);
