import { type RouteProp, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { NewBackup } from './NewBackup';
import { RestoreBackup } from './RestoreBackup';

/** Asks for the password of a new backup, or of the one to restore. */
export function CloudSync() {
  const { params } = useRoute<RouteProp<SharedParams, 'CloudSync'>>();
  return params.mode === 'create' ? <NewBackup {...params} /> : <RestoreBackup {...params} />;
}
