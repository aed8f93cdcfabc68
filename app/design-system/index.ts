// All of these exports are in the first screen's bundle. To keep other parts out of it, such as forms and lists, import
// them from their own files.
export { nanoid as randomId } from '@reduxjs/toolkit';
export { useLayoutRectangle } from './base/hooks';
export { ImageBlur } from './base/ImageBlur';
export { ScrollView } from './base/ScrollView';
export { ReanimatedText, Text } from './base/Text';
export { ReanimatedView, StyledPressable, View } from './base/View';
export * as _Button from './button/Button';
export { Button } from './button/Button';
export { IconTextInput } from './input/IconTextInput';
export { StyledTextInput } from './input/StyledTextInput';
export { TextInput } from './input/TextInput';
// The name `DecimalPad` stands for two keypads. This one is for a field with a caret. The one in `keypad/DecimalPad` is
// for PINs, and for amounts in a field without a caret.
export { CaretDecimalPad as DecimalPad } from './keypad/CaretDecimalPad';
export { BackwardLayer, ScreenBox, ViewBox } from './screen/ScreenBox';
export { BottomSheet, Dialog } from './sheet/BottomSheet';
export { BottomSheetBase, BottomSheetBaseModal } from './sheet/BottomSheetBase';
export { useBottomSheetModal, useForwardBottomSheetModal } from './sheet/sheetHandles';
export {
  BottomSheetBaseBackdrop,
  BottomSheetHandleBar,
  HANDLE_COMPONENT_WIDTH,
} from './sheet/sheetLook';
export { SorrelProvider } from './theme/SorrelProvider';
export { opacify, ThemeCollection } from './theme/SorrelTheme';
export { useSorrel, useTheme } from './theme/useSorrel';
export { primitive as PrimitiveTokens, tokens as DesignTokens } from './tokens/tokenSet';
