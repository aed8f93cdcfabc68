import { View, type ViewProps } from '../base/View';

/** A backdrop behind a screen's content. It takes no touches. */
export function BackwardLayer({ style, ...props }: ViewProps) {
  return <View {...props} style={[{ pointerEvents: 'none' }, style]} />;
}
