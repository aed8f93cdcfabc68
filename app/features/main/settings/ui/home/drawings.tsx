import { GlyphBox } from 'app/design-system/icons/GlyphBox';
import { type ColorKeyOrValue, resolveColor } from 'app/design-system/theme/SorrelTheme';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { Circle, Path, Svg } from 'react-native-svg';

export function Shield({
  size = 24,
  color = 'icon-default',
}: {
  size?: number;
  color?: ColorKeyOrValue;
}) {
  return (
    <GlyphBox grid={24} size={size}>
      <Path
        d="M12 3 4.5 5.6V11c0 4.8 3 8.2 7.5 10 4.5-1.8 7.5-5.2 7.5-10V5.6Z"
        stroke={resolveColor(useSorrel(), color)}
        strokeWidth={1.5}
        strokeLinejoin="round"
      />
    </GlyphBox>
  );
}

const NODE = '#F1F3F9';

/** Three nodes that are linked. */
export const Network = ({ width = 26, height = 18 }) => (
  <Svg width={width} height={height} viewBox="0 0 26 18" fill="none">
    <Path d="M11.3 5.9 6.2 11.6M14.7 5.9 19.8 11.6M7 13.5H19" stroke={NODE} strokeWidth={1.5} />
    <Circle cx={13} cy={4} r={2.5} stroke={NODE} strokeWidth={1.5} />
    <Circle cx={4.5} cy={13.5} r={2.5} stroke={NODE} strokeWidth={1.5} />
    <Circle cx={21.5} cy={13.5} r={2.5} stroke={NODE} strokeWidth={1.5} />
  </Svg>
);
