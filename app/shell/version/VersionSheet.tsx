import { lazy, Suspense } from 'react';

const FeatureIntroSheet = lazy(async () => ({
  default: (await import('./FeatureIntroSheet')).FeatureIntroSheet,
}));

/** The introduction to a version, or the demand for a newer one, loaded after the first screen. */
export function VersionSheet({ isForceUpdate }: { isForceUpdate: boolean }) {
  return (
    <Suspense fallback={null}>
      <FeatureIntroSheet isForceUpdate={isForceUpdate} />
    </Suspense>
  );
}
