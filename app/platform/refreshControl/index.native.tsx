import { RefreshControl as NativeRefreshControl } from 'react-native';
import type { RefreshControlProps } from './types';

export const RefreshControl = ({ tintColor, ...props }: RefreshControlProps) => (
  <NativeRefreshControl tintColor={tintColor} colors={[tintColor]} {...props} />
);
