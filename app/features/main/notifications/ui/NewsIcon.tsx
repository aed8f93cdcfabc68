/*
 * Frames a news picture with a thin rounded border and fits it whole, uncropped, into a square of
 * 64.
 */
import { View } from 'app/design-system';
import { AdaptiveImage } from 'app/design-system/image/AdaptiveImage';

export const NewsIcon = ({ url = '' }: { url?: string }) => (
  <View borderRadius="12" borderWidth={1} borderColor="border-subdued" overflow="hidden">
    <AdaptiveImage source={{ uri: url }} size={64} contentFit="contain" />
  </View>
);
