import { $webUrl } from 'app/core/api/fields';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { toColorKey, updateTokenColor } from '../portfolioSlice';
import { ColorSnapshot } from './ColorSnapshot';

interface TokenColorListenerProps {
  chainId: number;
  address: string;
  logoUrl: string;
}

/** Finds a token's colour in its logo and stores it, once. Shows nothing on the screen. */
export function TokenColorListener({ chainId, address, logoUrl }: TokenColorListenerProps) {
  const dispatch = useAppDispatch();
  const known = useTokenImbued(chainId, address);
  if (known || !$webUrl.safeParse(logoUrl).success) return null;
  const keep = (colors: string[]) => {
    const color = colors.find(isHexLighter);
    if (color) dispatch(updateTokenColor({ chainId, address, color }));
  };
  return <ColorSnapshot uri={logoUrl} onColorSnapshot={keep} />;
}

/** The lowest brightness of a usable colour, from 0 to 1. */
const LEAST_LIGHT = 0.35;

/** Whether a line in this colour can be seen on the dark ground of the charts. */
export function isHexLighter(color: string): boolean {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(at =>
    Number.parseInt(color.slice(at, at + 2), 16),
  );
  return (0.299 * red + 0.587 * green + 0.114 * blue) / 255 >= LEAST_LIGHT;
}

/** The colour that was found in the token's logo. */
export const useTokenImbued = (chainId: number, address: string): string | undefined =>
  useAppSelector(state => state.portfolio.tokenColors[toColorKey(chainId, address)]);
