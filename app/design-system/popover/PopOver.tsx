/*
 * Shows a box beside an anchor once `pop` is called through the ref. That call mounts a full-size
 * layer in the overlay host, whose layout event triggers measuring the anchor, while the box
 * reports its own size. Both results land in shared values, from which an animated style derives
 * the position without another React render. Until both are known, the box is mounted but
 * transparent.
 */
import { screen } from 'app/platform/screen';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  type HostInstance,
  type LayoutChangeEvent,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import { FadeIn, FadeOut, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { ReanimatedView, type ReanimatedViewProps } from '../base/View';
import { Overlay } from '../overlay/Overlay';
import { useWindowContentHeight } from '../screen/screenSizes';
import { ModalLayer } from '../sheet/ModalLayer';
import { useAimedPress } from '../touchable/useAimedPress';
import { addPopOver } from './openPopOvers';
import { positionAlignCalculator } from './positionAlignCalculator';

/**
 * Read once, when the module loads, so later changes of the window's size don't alter it. A window
 * 375 wide gives 250.
 */
export const POPOVER_MAX_WIDTH = screen.getSizes().window.width * 0.6666666667;

interface PopOverHandle {
  pop: () => void;
  close: () => void;
}

/** A ref for a pop-over's handle, for the component that opens the pop-over. */
export const usePopOver = () => useRef<PopOverHandle>(null);

type PopOverProps = Omit<ReanimatedViewProps, 'ref'> & {
  ref?: Ref<PopOverHandle>;
  /** The element beside which the pop-over opens. Pressing it usually calls `pop`. */
  anchor: ReactNode;
  /** "centered" centres the content horizontally on the screen, wherever the anchor is. */
  alignment?: 'auto' | 'centered';
  /** Dims the screen. */
  enableOverlay?: boolean;
};

/**
 * Stands for "not measured yet": `placement` hides the content as long as a width or height is 0.
 */
const NOWHERE = { x: 0, y: 0, width: 0, height: 0 };

/**
 * A small box beside its anchor, above all screens and sheets. The next press anywhere closes it, and so does a sheet
 * that opens.
 */
export function PopOver({
  ref,
  anchor,
  alignment = 'auto',
  enableOverlay = false,
  style,
  children,
  ...props
}: PopOverProps) {
  const [isVisible, setVisible] = useState(false);
  const anchorView = useRef<HostInstance>(null);
  const layerView = useRef<HostInstance>(null);
  const anchorBox = useSharedValue(NOWHERE);
  const layerSize = useSharedValue(NOWHERE);
  const contentSize = useSharedValue(NOWHERE);
  const contentHeight = useWindowContentHeight();

  const close = () => setVisible(false);
  const pressBackdrop = useAimedPress(close);
  // Registered only while visible. The effect's cleanup is the remover that `addPopOver` returns,
  // so closing or unmounting also takes the function out of the set.
  useEffect(() => (isVisible ? addPopOver(() => setVisible(false)) : undefined), [isVisible]);
  useImperativeHandle(ref, () => ({ pop: () => setVisible(true), close }));

  const measureAnchor = (event: LayoutChangeEvent) => {
    layerSize.value = event.nativeEvent.layout;
    // The content is positioned within the layer, not the window, so the layer's origin is
    // subtracted: an anchor at y 124 under a layer that begins at 24 gets y 100. The calls are
    // nested because `anchorBox` needs both results.
    layerView.current?.measureInWindow((layerX, layerY) =>
      anchorView.current?.measureInWindow((x, y, width, height) => {
        anchorBox.value = { x: x - layerX, y: y - layerY, width, height };
      }),
    );
  };

  const isCentered = alignment === 'centered';
  const placement = useAnimatedStyle(() => {
    const { x, y, width, height } = anchorBox.value;
    const content = contentSize.value;
    // Transparent rather than unmounted, because the content must be laid out before `onLayout`
    // can report its size.
    if (!width || !height || !content.width || !content.height) return { opacity: 0 };
    // Passing the layer's size replaces the calculator's default, the window's size at load. The
    // height limit leaves out the anchor: 760 of content height and an anchor of 40 give 720.
    // Content that reaches the limit stays below the anchor.
    const { translate } = positionAlignCalculator(
      width,
      height,
      content.width,
      content.height,
      x,
      y,
      contentHeight - height,
      layerSize.value,
    );
    // Centring replaces only the horizontal position: content 200 wide in a layer of 400 starts at
    // 100. The side above or below still comes from the calculator.
    const translateX = isCentered ? (layerSize.value.width - content.width) / 2 : translate.x;
    return { opacity: 1, transform: [{ translateX }, { translateY: translate.y }] };
  });

  return (
    <>
      <View ref={anchorView} collapsable={false}>
        {anchor}
      </View>
      {isVisible && (
        <Overlay>
          <ModalLayer onCancel={close}>
            <Pressable
              ref={layerView}
              style={StyleSheet.absoluteFill}
              accessible={false}
              tabIndex={-1}
              onLayout={measureAnchor}
              onPress={pressBackdrop}
            >
              {enableOverlay && (
                <ReanimatedView
                  entering={FadeIn}
                  exiting={FadeOut}
                  backgroundColor="background-overlay"
                  pointerEvents="none"
                  style={StyleSheet.absoluteFill}
                />
              )}
              {/* Fills the layer: Android finds no touches outside this box, even if a `transform` moves the menu. */}
              <ReanimatedView entering={FadeIn} style={StyleSheet.absoluteFill}>
                <ReanimatedView
                  position="absolute"
                  maxWidth={POPOVER_MAX_WIDTH}
                  borderRadius="12"
                  borderWidth={1}
                  borderColor="border-subdued"
                  backgroundColor="surface-default"
                  overflow="hidden"
                  {...props}
                  style={[style, placement]}
                  onLayout={({ nativeEvent }) => {
                    // A transform doesn't change the layout, so moving the box doesn't cause
                    // another measurement.
                    contentSize.value = nativeEvent.layout;
                  }}
                >
                  {children}
                </ReanimatedView>
              </ReanimatedView>
            </Pressable>
          </ModalLayer>
        </Overlay>
      )}
    </>
  );
}
