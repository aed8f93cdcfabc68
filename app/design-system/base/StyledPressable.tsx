/*
 * A `Pressable` that also takes theme properties. It adds no behaviour of its own: all properties,
 * `ref` included, go on to the themed component.
 */
import type { ComponentProps, Ref } from 'react';
import { Pressable, type PressableProps, type View } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { themedBox } from './themedComponents';

const ThemedPressable = themedBox<SorrelTheme, PressableProps>(Pressable);

export type StyledPressableProps = Omit<ComponentProps<typeof ThemedPressable>, 'ref'> & {
  ref?: Ref<View>;
};

export function StyledPressable(props: StyledPressableProps) {
  return <ThemedPressable {...props} />;
}
