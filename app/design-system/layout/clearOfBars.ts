import type { ViewStyle } from 'react-native';

/**
 * For a list that scrolls under floating bars, with a padding as high as the bars. Browsers then scroll a focused
 * element out from under the bars. React Native's types lack these styles.
 */
export const clearOfBars = ({ paddingTop, paddingBottom }: ViewStyle) =>
  ({ scrollPaddingTop: paddingTop, scrollPaddingBottom: paddingBottom }) as ViewStyle;
