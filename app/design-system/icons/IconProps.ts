import type { StyleProp, ViewStyle } from 'react-native';
import type { ColorKeyOrValue } from '../theme/SorrelTheme';

export type IconWeight = 'regular' | 'fill';

export type IconProps = {
  /** Icons with a single drawing show it in both weights. */
  weight?: IconWeight;
  color?: ColorKeyOrValue;
  size?: number;
  style?: StyleProp<ViewStyle>;
  mirrored?: boolean;
};
