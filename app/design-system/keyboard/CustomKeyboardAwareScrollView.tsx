/*
 * Keeps the end of a scrolling list reachable while the keyboard is open. The show event stores
 * the keyboard's height in state, and the next rendering adds an empty view of that height below
 * the children. The hide event sets the height back to 0, which removes the view.
 */
import { type Ref, useEffect, useState } from 'react';
import { Keyboard, ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useForwardRef } from '../base/hooks';
import { View } from '../base/View';

type KeyboardAwareProps = Omit<ScrollViewProps, 'ref'> & { ref?: Ref<ScrollViewInstance> };

/** Content that can be scrolled up from behind the keyboard. It scrolls back to its top when the keyboard closes. */
export function CustomKeyboardAwareScrollView({ ref, children, ...props }: KeyboardAwareProps) {
  const list = useForwardRef(ref);
  const { bottom } = useSafeAreaInsets();
  const [keyboardHeight, setKeyboardHeight] = useState(0);

  // The hide listener scrolls through `list`, the same ref that the `ScrollView` below receives.
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', event =>
        setKeyboardHeight(event.endCoordinates.height),
      ),
      Keyboard.addListener('keyboardDidHide', () => {
        setKeyboardHeight(0);
        list.current?.scrollTo({ x: 0, y: 0, animated: true });
      }),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, [list]);

  // `props` is spread after the two keyboard settings, so a caller can override them.
  return (
    <ScrollView
      ref={list}
      keyboardDismissMode="interactive"
      keyboardShouldPersistTaps="handled"
      {...props}
    >
      {children}
      {keyboardHeight > 0 && <View style={{ height: keyboardHeight + bottom }} />}
    </ScrollView>
  );
}
