/*
 * Shows a text at a starting font size and shrinks it with a spring once it proves too wide. The
 * outer view's layout gives the room, and a hidden copy at the starting size gives the text's full
 * width; `fit` turns both into a smaller size. The room is the copy's key, so a new room mounts
 * and measures it again.
 */
import { ReanimatedText } from 'app/design-system/base/Text';
import { animatedCommonConfigs } from 'app/design-system/motion/springs';
import { useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { TextNumber, type TextNumberProps, useTextVariant } from './TextNumber';

const WIDER_THAN_ANY_TEXT = 10_000;

type AutoAdjustTextProps = Omit<TextNumberProps, 'ref' | 'numberOfLines'> & {
  initialFontSize?: number;
  numberOfLines?: number;
};

/** A text that shrinks until it fits its lines. It doesn't grow again while it is shown. */
export function AutoAdjustText({
  variant = 'display-m',
  initialFontSize,
  numberOfLines = 1,
  style,
  children,
  ...props
}: AutoAdjustTextProps) {
  const { fontSize } = useTextVariant(variant);
  const startSize = initialFontSize ?? fontSize;
  const [size, setSize] = useState(startSize);
  const [room, setRoom] = useState(0);

  const fit = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // The copy keeps the starting size, so the ratio applies to that, not to the current size: 40
    // with room 200 and a text 320 wide gives 25.
    const fitting = Math.floor((startSize * room * numberOfLines) / layout.width);
    // The room is 0 until the outer view is laid out, and would give size 0.
    if (room && fitting < size) setSize(fitting);
  };

  const sizeStyle = useAnimatedStyle(() => ({
    fontSize: withSpring(size, animatedCommonConfigs.spring),
  }));
  return (
    <View onLayout={event => setRoom(event.nativeEvent.layout.width)}>
      <ReanimatedText
        variant={variant}
        adjustsFontSizeToFit
        numberOfLines={numberOfLines}
        {...props}
        style={[styles.text, style, sizeStyle]}
      >
        {children}
      </ReanimatedText>
      {/* A hidden copy with unlimited width, which measures the text. */}
      <View style={styles.hidden} aria-hidden>
        <View style={styles.measure}>
          <TextNumber
            key={room}
            variant={variant}
            style={[style, { fontSize: startSize }]}
            onLayout={fit}
          >
            {children}
          </TextNumber>
        </View>
      </View>
    </View>
  );
}

/**
 * `flex-start` keeps the copy as wide as its text; stretched, it would report the width of the
 * box.
 */
const styles = StyleSheet.create({
  text: { fontVariant: ['tabular-nums'] },
  hidden: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
  measure: { width: WIDER_THAN_ANY_TEXT, alignItems: 'flex-start' },
});
