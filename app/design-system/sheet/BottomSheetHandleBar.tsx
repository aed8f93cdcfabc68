/*
 * Draws the small centred strip at the top of a sheet, 4 high.
 */
import { View } from '../base/View';

export const HANDLE_COMPONENT_WIDTH = 45;

export function BottomSheetHandleBar() {
  return (
    <View width={HANDLE_COMPONENT_WIDTH} alignSelf="center" my="8">
      <View height={4} backgroundColor="icon-subdued" borderRadius="8" />
    </View>
  );
}
