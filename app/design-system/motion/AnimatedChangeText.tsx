import { useRef } from 'react';
import { FadeInRight } from 'react-native-reanimated';
import { ReanimatedText, type ReanimatedTextProps } from '../base/Text';

const ENTERING = FadeInRight.duration(300);

/** A text that slides in whenever it changes, but not when it first appears. */
export function AnimatedChangeText({
  children,
  entering = ENTERING,
  ...props
}: ReanimatedTextProps) {
  const first = useRef(children);
  return (
    <ReanimatedText
      key={String(children)}
      entering={children === first.current ? undefined : entering}
      {...props}
    >
      {children}
    </ReanimatedText>
  );
}
