/*
 * Fills a background layer with two rings and four sparks, drawn as wide as the window. It takes
 * no props, and `aria-hidden` keeps the decoration away from screen readers.
 */
import { useWindowDimensions } from 'app/core/app/useAppDimensions';
import { BackwardLayer } from 'app/design-system';
import { Scene } from 'app/design-system/drawing/Scene';
import { Orbit, Spark } from 'app/design-system/drawing/shapes';

/** Light, rings and stars behind the middle of a screen. */
export function SkyBackdrop() {
  // The width is read here because the caller passes none, unlike the pictures that take
  // `PictureProps`.
  const { width } = useWindowDimensions();
  return (
    <BackwardLayer position="absolute" aria-hidden>
      <Scene width={width}>
        <Orbit x={160} y={160} radius={118} />
        <Orbit x={160} y={160} radius={152} />
        <Spark x={68} y={52} size={9} paint="snow" />
        <Spark x={248} y={74} size={7} paint="sun" />
        <Spark x={34} y={226} size={6} paint="violet" />
        <Spark x={282} y={228} size={8} paint="sea" />
      </Scene>
    </BackwardLayer>
  );
}
