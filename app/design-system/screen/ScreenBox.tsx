import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { ViewBox, type ViewBoxProps } from './ViewBox';

export type ScreenEdge = keyof EdgeInsets;

const PADDINGS = {
  top: 'paddingTop',
  right: 'paddingRight',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
} as const satisfies Record<ScreenEdge, string>;

const DEFAULT_EDGES: ScreenEdge[] = ['top', 'bottom'];

export type ScreenBoxProps = ViewBoxProps & {
  /** Where the content keeps clear of the status bar, the home indicator and cut-outs. */
  edges?: ScreenEdge[];
};

export function ScreenBox({ edges = DEFAULT_EDGES, style, ...props }: ScreenBoxProps) {
  const insets = useSafeAreaInsets();
  const safeArea = Object.fromEntries(edges.map(edge => [PADDINGS[edge], insets[edge]]));
  return (
    <ViewBox
      flex={1}
      px="20"
      backgroundColor="background-default"
      {...props}
      style={[style, safeArea]}
    />
  );
}
