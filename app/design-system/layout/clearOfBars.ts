import type { ViewStyle } from 'react-native';

/**
 * For what scrolls under floating bars, which its content's padding makes room for: a browser then scrolls
 * what gets the focus out from under them. React Native has no type for that.
 */
export const clearOfBars = ({ paddingTop, paddingBottom }: ViewStyle) =>
  ({ scrollPaddingTop: paddingTop, scrollPaddingBottom: paddingBottom }) as ViewStyle;
