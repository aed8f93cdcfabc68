import { memo, useId } from 'react';
import { Defs, Ellipse, RadialGradient, Rect, Stop, Svg } from 'react-native-svg';
import { View, type ViewProps } from '../base/View';
import { generateColors } from './marble';

type MarbleAvatarProps = Omit<ViewProps, 'children'> & {
  /** What the picture is made of: an address as it is stored, in lower case. */
  name: string;
  size?: number;
};

/** The picture that stands for an address: blurred shapes in colours that follow from its text. */
export const MarbleAvatar = memo(function MarbleAvatar({
  name,
  size = 40,
  ...props
}: MarbleAvatarProps) {
  const id = useId();
  const [ground, ...shapes] = generateColors(name.replace(/^kestrel:/, '0x'));
  return (
    <View
      width={size}
      height={size}
      overflow="hidden"
      aria-hidden
      {...props}
      style={[{ borderRadius: Math.min((size * size) / 40, size / 2) }, props.style]}
    >
      <Svg width={size} height={size} viewBox="0 0 80 80">
        <Defs>
          {shapes.map(({ color }, index) => (
            <RadialGradient key={index} id={`${id}${index}`}>
              {FADE.map(([offset, opacity]) => (
                <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity} />
              ))}
            </RadialGradient>
          ))}
        </Defs>
        <Rect width={80} height={80} fill={ground.color} />
        {shapes.map(({ rotate }, index) =>
          BLOBS[index]?.map(([cx, cy, rx, ry]) => (
            <Ellipse
              key={`${index} ${cx}`}
              {...{ cx, cy, rx, ry }}
              fill={`url(#${id}${index})`}
              transform={`rotate(${rotate} 40 40)`}
            />
          )),
        )}
      </Svg>
    </View>
  );
});

// Blur filters look different on each system, and cost too much in a list. A gradient that fades like
// the edge of a blurred shape looks the same everywhere.
const FADE = [
  [0, 1],
  [0.3, 0.96],
  [0.45, 0.82],
  [0.6, 0.55],
  [0.75, 0.26],
  [0.9, 0.06],
  [1, 0],
] as const;

/** Centre and radii of the spots that make up each shape. */
const BLOBS = [
  [[60, 32, 42, 58]],
  [
    [64, 74, 50, 38],
    [12, 78, 44, 30],
  ],
] as const;
