import { createBox } from '@shopify/restyle';
import type { ComponentProps, Ref } from 'react';
import type { HostInstance } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';

const ThemedView = createBox<SorrelTheme>();

export type ViewProps = Omit<ComponentProps<typeof ThemedView>, 'ref'> & {
  ref?: Ref<HostInstance>;
  debug?: boolean;
};

export function View({ debug, ...props }: ViewProps) {
  return <ThemedView {...debugOutline(debug)} {...props} />;
}
