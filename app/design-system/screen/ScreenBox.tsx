/*
 * Lays out a screen as two stacked layers: decorations behind, content in front. `ScreenBox` turns
 * the safe area's insets into padding and hands it to `ViewBox` as the content's style. The
 * padding therefore moves only the content, while background and decorations still reach the
 * screen's edges.
 */
import { Fragment, type ReactNode, type Ref } from 'react';
import type { HostInstance } from 'react-native';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { View, type ViewProps } from '../base/View';
import type { ColorKey } from '../theme/SorrelTheme';

type Layer = ReactNode | (() => ReactNode);

type ViewBoxProps = Omit<ViewProps, 'ref' | 'backgroundColor'> & {
  ref?: Ref<HostInstance>;
  /** Rendered behind the content, in this order. */
  backwardLayers?: Layer | Layer[];
  backwardLayersContainer?: ViewProps;
  /**
   * Wins over `backgroundColor`, which is merely its default. A `bg` given to `ScreenBox` thus
   * replaces the standard background too.
   */
  bg?: ColorKey;
  backgroundColor?: ColorKey;
  containerProps?: ViewProps;
};

/** A screen's content over its background and decorations. All other props go to the content's view. */
export function ViewBox({
  ref,
  backwardLayers,
  backwardLayersContainer,
  backgroundColor,
  bg = backgroundColor,
  containerProps,
  debug = false,
  children,
  ...contentProps
}: ViewBoxProps) {
  // Accepts one layer or a list, and drops empty values, so callers can write `condition && <Layer
  // />`. With nothing left, the container isn't rendered at all.
  const layers = [backwardLayers].flat().filter(Boolean) as Exclude<Layer, false | null>[];
  return (
    <View ref={ref} flex={1} backgroundColor={bg} {...containerProps}>
      {layers.length > 0 && (
        <View
          position="absolute"
          top={0}
          right={0}
          bottom={0}
          left={0}
          zIndex={1}
          {...backwardLayersContainer}
        >
          {layers.map((layer, index) => (
            <Fragment key={index}>{typeof layer === 'function' ? layer() : layer}</Fragment>
          ))}
        </View>
      )}
      <View
        position="relative"
        zIndex={2}
        width="100%"
        height="100%"
        {...(debug && { borderWidth: 1.5, borderColor: 'orange-2' })}
        {...contentProps}
      >
        {children}
      </View>
    </View>
  );
}

/** A backdrop behind a screen's content. It takes no touches. */
export function BackwardLayer({ style, ...props }: ViewProps) {
  // The caller's style comes last, so a `pointerEvents` in it would override this one.
  return <View {...props} style={[{ pointerEvents: 'none' }, style]} />;
}

type ScreenEdge = keyof EdgeInsets;

const PADDINGS = {
  top: 'paddingTop',
  right: 'paddingRight',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
} as const satisfies Record<ScreenEdge, string>;

/**
 * Left and right insets apply only when a screen asks for them.
 */
const DEFAULT_EDGES: ScreenEdge[] = ['top', 'bottom'];

type ScreenBoxProps = ViewBoxProps & {
  /** The edges where the content keeps clear of the status bar, the home indicator and cut-outs. */
  edges?: ScreenEdge[];
};

export function ScreenBox({ edges = DEFAULT_EDGES, style, ...props }: ScreenBoxProps) {
  const insets = useSafeAreaInsets();
  // With a top inset of 47 and a bottom inset of 34, the default edges give `{ paddingTop: 47,
  // paddingBottom: 34 }`.
  const safeArea = Object.fromEntries(edges.map(edge => [PADDINGS[edge], insets[edge]]));
  // `safeArea` comes after `style`, so it replaces a padding of the same name there instead of
  // adding to it.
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
