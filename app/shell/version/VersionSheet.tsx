import { type ComponentType, useEffect, useState } from 'react';
import type { FeatureIntroSheetProps } from './FeatureIntroSheet';

/** The introduction to a version, or the demand for a newer one, loaded after the first screen. */
export function VersionSheet(props: FeatureIntroSheetProps) {
  const [Sheet, setSheet] = useState<ComponentType<FeatureIntroSheetProps>>();

  useEffect(() => {
    import('./FeatureIntroSheet').then(
      ({ FeatureIntroSheet }) => setSheet(() => FeatureIntroSheet),
      // Not thrown: this stands beside the screens, and would take all of them with it.
      error => Log.error('VersionSheet', error),
    );
  }, []);

  return Sheet && <Sheet {...props} />;
}
