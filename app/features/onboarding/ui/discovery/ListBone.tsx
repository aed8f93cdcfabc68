/*
 * Draws shimmering placeholder rows as high as the real wallet rows, so the list keeps its row
 * height when addresses replace them.
 */
import { View } from 'app/design-system';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { ITEM_HEIGHT } from './WalletItem';

/**
 * Five rows of 64 take 320.
 */
const ROWS = 5;

/** Stands where addresses will be listed. */
export function ListBone() {
  return (
    <View>
      {Array.from({ length: ROWS }, (_, index) => (
        <View key={index} height={ITEM_HEIGHT} px="L" justifyContent="center" gap="S">
          <Shimmer initialLayout={{ width: 180, height: 14 }} />
          <Shimmer initialLayout={{ width: 100, height: 10 }} />
        </View>
      ))}
    </View>
  );
}
