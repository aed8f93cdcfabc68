import { View } from 'app/design-system';
import { type ReactNode, Suspense, useLayoutEffect } from 'react';
import { addLoadingScreen } from './loadingScreens';

export function ScreenLayout({ children }: { children: ReactNode }) {
  return <Suspense fallback={<LoadingScreen />}>{children}</Suspense>;
}

/** What stands in the place of a screen while its code loads. */
function LoadingScreen() {
  useLayoutEffect(addLoadingScreen, []);
  return <View flex={1} backgroundColor="background-default" />;
}
