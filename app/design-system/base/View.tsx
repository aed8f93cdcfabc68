import type { ComponentProps, Ref } from 'react';
import { type HostInstance, View as PlatformView } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';
import { themedBox } from './themedComponents';

const ThemedView = themedBox<SorrelTheme>(PlatformView);

export type ViewProps = Omit<ComponentProps<typeof ThemedView>, 'ref'> & {
  ref?: Ref<HostInstance>;
  debug?: boolean;
};

export function View({ debug, ...props }: ViewProps) {
  return <ThemedView {...debugOutline(debug)} {...props} />;
}
