import { View, type ViewProps } from '../base/View';

/** A backdrop behind a screen's content. It takes no touches. */
export function BackwardLayer(props: ViewProps) {
  return <View pointerEvents="none" {...props} />;
}
