import { useWhenNeeded } from 'app/core/loading/useWhenNeeded';
import type { FeatureIntroSheetProps } from './FeatureIntroSheet';

const loadSheet = () => import('./FeatureIntroSheet').then(module => module.FeatureIntroSheet);

/** Introduces a version, or requires an update. Its code loads after the first screen. */
export function VersionSheet(props: FeatureIntroSheetProps) {
  const Sheet = useWhenNeeded(true, loadSheet);
  return Sheet && <Sheet {...props} />;
}
