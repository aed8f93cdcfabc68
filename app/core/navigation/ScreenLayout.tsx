import { View } from 'app/design-system';
import { type ReactNode, Suspense } from 'react';

/** What stands in the place of a screen while its code loads. */
export function ScreenLayout({ children }: { children: ReactNode }) {
  return (
    <Suspense fallback={<View flex={1} backgroundColor="background-default" />}>
      {children}
    </Suspense>
  );
}
