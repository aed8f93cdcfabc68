import { useWhenNeeded } from 'app/core/loading/useWhenNeeded';
import type { FeatureIntroSheetProps } from './FeatureIntroSheet';

const loadSheet = () => import('./FeatureIntroSheet').then(module => module.FeatureIntroSheet);

/** The introduction to a version, or the demand for a newer one, loaded after the first screen. */
export function VersionSheet(props: FeatureIntroSheetProps) {
  const Sheet = useWhenNeeded(true, loadSheet);
  return Sheet && <Sheet {...props} />;
}
