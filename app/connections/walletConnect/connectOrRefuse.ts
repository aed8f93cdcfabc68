import { getInternalError, type getSdkError } from '@walletconnect/utils';
import { setAppLoading } from 'app/core/app/appSlice';
import { store } from 'app/core/store/access';

/** Why a dApp doesn't get its session, as the protocol says it. */
export type Reason = ReturnType<typeof getSdkError>;

interface Attempt {
  /** Gives a reason when the dApp gets no session. */
  connect: () => Promise<Reason | undefined>;
  refuse: (reason: Reason) => Promise<void>;
  /** What the user reads of a failure that says nothing itself. */
  failure: string;
}

/** Connects a dApp, or tells it why not. The overlay of the link or code that brought it is gone then. */
export async function connectOrRefuse({ connect, refuse, failure }: Attempt): Promise<void> {
  // The dApp may wait no more.
  const tell = (reason: Reason) => refuse(reason).catch(error => Log.error('refuse', error));
  try {
    const reason = await connect();
    if (reason) await tell(reason);
  } catch (error) {
    Log.error('connectOrRefuse', error);
    Toast.arise({ content: (error as Error).message || failure, intent: 'danger' });
    await tell(getInternalError('UNKNOWN_TYPE'));
  } finally {
    store.dispatch(setAppLoading(false));
  }
}
