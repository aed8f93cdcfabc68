import { ReanimatedView, Text, View } from 'app/design-system';
import type { PictureProps } from 'app/design-system/drawing/Scene';
import appLabels from 'app/design-system/labels/appLabels';
import type { ComponentType } from 'react';
import { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { ChainsPicture } from '../drawings/ChainsPicture';
import { EcosystemPicture } from '../drawings/EcosystemPicture';
import { SignInPicture } from '../drawings/mailPictures';
import { WelcomePicture } from '../drawings/WelcomePicture';

const texts = appLabels.generalIntroduction;

interface Slide {
  title: string;
  description: string;
  /** A function, so that the picture's code is loaded only when the slide renders. */
  getPicture: () => ComponentType<PictureProps>;
}

export const slides: Slide[] = [
  { ...texts.welcome, getPicture: () => WelcomePicture },
  { ...texts.signIn, getPicture: () => SignInPicture },
  { ...texts.chains, getPicture: () => ChainsPicture },
  { ...texts.ecosystem, getPicture: () => EcosystemPicture },
];

/** How far a picture lags behind its page, as a fraction of the width. */
const LAG = 0.22;

/** A constant, so that no style update runs while the first page appears. */
const IN_PLACE = { opacity: 1, transform: [{ translateX: 0 }] };

type FeatureItemProps = Slide & {
  index: number;
  width: number;
  /** The index of the visible page, such as 1.5 halfway between the pages 1 and 2. */
  progress: SharedValue<number>;
};

export function FeatureItem({
  index,
  width,
  progress,
  title,
  description,
  getPicture,
}: FeatureItemProps) {
  const Picture = getPicture();
  const follow = useAnimatedStyle(() => {
    const distance = index - progress.value;
    if (distance === 0) return IN_PLACE;
    return {
      opacity: interpolate(Math.abs(distance), [0, 0.9], [1, 0], 'clamp'),
      transform: [{ translateX: distance * width * LAG }],
    };
  });
  return (
    <View width={width} height="100%" justifyContent="flex-end">
      <ReanimatedView flex={1} maxHeight={1.12 * width} aria-hidden style={follow}>
        <Picture />
      </ReanimatedView>
      <Text variant="h4-strong" role="heading" textAlign="center" mt="12" mx="20">
        {title}
      </Text>
      <Text variant="body-m" color="text-subdued" textAlign="center" mt="8" mx="40" minHeight={44}>
        {description}
      </Text>
    </View>
  );
}
