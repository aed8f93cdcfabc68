/*
 * Draws the welcome art as two scenes, one on top of the other. The first, with the kestrel and
 * its rings, is there from the first render; the second, with the badges, is mounted once
 * `useSettled` reports true and then fades in.
 */
import { ReanimatedView, View } from 'app/design-system';
import { KestrelHead } from 'app/design-system/drawing/KestrelHead';
import { type PictureProps, Scene } from 'app/design-system/drawing/Scene';
import { Coin, Orbit, Slab, Spark } from 'app/design-system/drawing/shapes';
import { useSettled } from 'app/design-system/time/waiting';
import { FadeIn } from 'react-native-reanimated';
import { ChartSign, GamepadSign, PictureSign } from './signs';

/**
 * Both scenes take this ratio and the same width, so their coordinates coincide. A change to only
 * one would shift the badges against the rings.
 */
const RATIO = 1.12;
/**
 * The length of the fade itself in milliseconds, not the wait before it.
 */
const ARRIVAL_MS = 500;

/** The kestrel. Signs for the wallet's features fade in around it a moment later. */
export function WelcomePicture({ width }: PictureProps) {
  // While this is false the badges are not mounted. Mounting them is what starts the `entering`
  // animation.
  const isSettled = useSettled();
  return (
    <View flex={1}>
      <Scene width={width} ratio={RATIO} uses={['sky']}>
        <Orbit x={160} y={184} radius={92} />
        <Orbit x={160} y={184} radius={134} />
        <KestrelHead x={160} y={184} size={150} paint="sky" />
      </Scene>
      {isSettled && (
        <ReanimatedView
          position="absolute"
          top={0}
          right={0}
          bottom={0}
          left={0}
          entering={FadeIn.duration(ARRIVAL_MS)}
        >
          <Companions width={width} />
        </ReanimatedView>
      )}
    </View>
  );
}

/** Signs for playing, trading, collecting and earning. */
function Companions({ width }: PictureProps) {
  // The three slabs and the coin sit close to the outer ring of the other scene, which has radius
  // 134 around (160, 184). The coin at (54, 264), for example, is 106 and 80 away, a distance of
  // about 133.
  return (
    <Scene width={width} ratio={RATIO} isLit={false}>
      <Slab x={58} y={98} turn={-12} width={62} height={62} radius={18} paint="violet">
        <GamepadSign x={0} y={0} />
      </Slab>
      <Slab x={268} y={110} turn={10} width={56} height={56} radius={16} paint="sea">
        <ChartSign x={0} y={0} />
      </Slab>
      <Slab x={264} y={270} turn={-8} width={62} height={62} radius={18} paint="rose">
        <PictureSign x={0} y={0} />
      </Slab>
      <Coin x={54} y={264} turn={-14} radius={30} paint="sun">
        <KestrelHead x={0} y={0} size={26} paint="snow" />
      </Coin>
      <Spark x={170} y={40} size={10} paint="snow" />
      <Spark x={24} y={182} size={7} paint="sea" />
      <Spark x={302} y={196} size={8} paint="sun" />
      <Spark x={150} y={330} size={6} paint="rose" />
    </Scene>
  );
}
