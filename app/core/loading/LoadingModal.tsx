import { useAppSelector } from 'app/core/store/hooks';
import { LoadingOverlay } from './LoadingOverlay';

/** Covers the wallet while something is under way that nothing may disturb. */
export function LoadingModal() {
  const loading = useAppSelector(state => state.app.appLoading);
  return loading === false ? null : <LoadingOverlay message={loading === true ? '' : loading} />;
}
