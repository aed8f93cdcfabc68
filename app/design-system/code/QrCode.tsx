import encodeQR from 'qr';
import { type ReactNode, useId, useMemo } from 'react';
import { Defs, Path, RadialGradient, Rect, Stop, Svg } from 'react-native-svg';
import { View } from '../base/View';
import { palette } from '../tokens/palette';

/** The width of the finder patterns in three corners, in modules. */
const FINDER = 7;
const LOGO_SIZE = 56;

interface QrCodeProps {
  text: string;
  /** Describes the code to screen readers. */
  label: string;
  size: number;
  /** The white margin that scanners need. It is part of `size`. */
  quietZone?: number;
  /** Shown in the middle of the code. */
  logo?: ReactNode;
}

/** A QR code with round modules. */
export function QrCode({ text, label, size, quietZone = 12, logo }: QrCodeProps) {
  const ink = useId();
  const inner = size - 2 * quietZone;
  const hasLogo = Boolean(logo);
  const { count, path } = useMemo(() => {
    // The logo hides modules, which the highest error correction makes up for. `encodeQR` needs a border of at least 1,
    // so it is cut off afterwards.
    const rimmed = encodeQR(text, 'raw', { ecc: 'high', border: 1 });
    const rows = rimmed.slice(1, -1).map(row => row.slice(1, -1));
    const hidden = hasLogo ? (LOGO_SIZE / inner) * rows.length : 0;
    return { count: rows.length, path: drawModules(rows, hidden) };
  }, [text, inner, hasLogo]);
  const corners = [
    [0, 0],
    [count - FINDER, 0],
    [0, count - FINDER],
  ] as const;
  const paint = `url(#${ink})`;
  return (
    <View
      role="img"
      aria-label={label}
      width={size}
      height={size}
      alignItems="center"
      justifyContent="center"
      borderRadius="16"
      overflow="hidden"
      style={{ backgroundColor: 'white' }}
    >
      <Svg width={inner} height={inner} viewBox={`0 0 ${count} ${count}`}>
        <Defs>
          <RadialGradient
            id={ink}
            gradientUnits="userSpaceOnUse"
            cx={count / 2}
            cy={count / 2}
            r={count * 0.7}
          >
            <Stop offset="0" stopColor={palette['blue-6']} />
            <Stop offset="1" stopColor="black" />
          </RadialGradient>
        </Defs>
        <Path d={path} stroke={paint} strokeWidth={0.9} strokeLinecap="round" />
        {corners.map(([x, y]) => (
          <Rect
            key={`ring ${x} ${y}`}
            x={x + 0.5}
            y={y + 0.5}
            width={6}
            height={6}
            rx={1.8}
            fill="none"
            stroke={paint}
            strokeWidth={1}
          />
        ))}
        {corners.map(([x, y]) => (
          <Rect
            key={`eye ${x} ${y}`}
            x={x + 2}
            y={y + 2}
            width={3}
            height={3}
            rx={1}
            fill={paint}
          />
        ))}
      </Svg>
      {logo && (
        <View
          position="absolute"
          width={LOGO_SIZE}
          height={LOGO_SIZE}
          alignItems="center"
          justifyContent="center"
        >
          {logo}
        </View>
      )}
    </View>
  );
}

/** Draws adjacent modules of a row as one stroke with round ends. */
function drawModules(rows: boolean[][], hidden: number): string {
  const count = rows.length;
  const isFinder = (x: number, y: number) =>
    (x < FINDER && y < FINDER) ||
    (x >= count - FINDER && y < FINDER) ||
    (x < FINDER && y >= count - FINDER);
  const isHidden = (x: number, y: number) =>
    Math.max(Math.abs(x + 0.5 - count / 2), Math.abs(y + 0.5 - count / 2)) < hidden / 2 + 0.5;
  const isDrawn = (x: number, y: number) =>
    Boolean(rows[y]?.[x]) && !isFinder(x, y) && !isHidden(x, y);
  let path = '';
  for (let y = 0; y < count; y += 1) {
    for (let x = 0; x < count; x += 1) {
      if (!isDrawn(x, y)) continue;
      const start = x;
      while (isDrawn(x + 1, y)) x += 1;
      // On some systems, a stroke of length 0 has no round ends.
      path += `M${start + 0.5} ${y + 0.5}h${x - start || 0.01}`;
    }
  }
  return path;
}
