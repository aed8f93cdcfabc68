import { Dimensions } from 'react-native';
import type { Screen, ScreenSizes, Size } from './types';

const toSize = ({ width, height }: Size): Size => ({ width, height });

export const screen: Screen = {
  getSizes: () => ({
    window: toSize(Dimensions.get('window')),
    screen: toSize(Dimensions.get('screen')),
  }),
  subscribe(listener) {
    const subscription = Dimensions.addEventListener('change', (sizes: ScreenSizes) =>
      listener({ window: toSize(sizes.window), screen: toSize(sizes.screen) }),
    );
    return () => subscription.remove();
  },
};
