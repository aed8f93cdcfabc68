/*
 * Draws two decorative images behind the content of the lock screen, hidden from screen readers.
 */
import { BackwardLayer } from 'app/design-system';
import { Image } from 'react-native';

/**
 * Both images are positioned absolutely, so size and offset fix their place: the left one spans
 * 190 to 286 from the top, the right one 70 to 220.
 */
const PART = { width: 56, height: 96 };
const BODY = { width: 170, height: 150 };

/** Two soft lights across the top of the lock screen. */
export function BlurPlusBackground() {
  return (
    <BackwardLayer aria-hidden flex={1}>
      <Image
        source={require('app/assets/lock/blur-plus-part.png')}
        style={{ ...PART, position: 'absolute', left: 0, top: 190 }}
      />
      <Image
        source={require('app/assets/lock/blur-plus-body.png')}
        style={{ ...BODY, position: 'absolute', right: 0, top: 70 }}
      />
    </BackwardLayer>
  );
}
