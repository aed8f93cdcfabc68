import { type RouteProp, useRoute } from '@react-navigation/native';
import type { SharedParams } from 'app/core/navigation/routes';
import { NewBackup } from './NewBackup';
import { RestoreBackup } from './RestoreBackup';

/** Takes the password of a backup: a new one, or the one that is to be restored. */
export function CloudSync() {
  const { params } = useRoute<RouteProp<SharedParams, 'CloudSync'>>();
  return params.mode === 'create' ? <NewBackup {...params} /> : <RestoreBackup {...params} />;
}
