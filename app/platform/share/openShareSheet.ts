import RNShare, { type ShareOptions } from 'react-native-share';

const CLOSED = 'User did not share';

/** For phones: lets the person choose an app. Answers whether they did, and rejects when it failed. */
export async function openShareSheet(options: ShareOptions): Promise<boolean> {
  try {
    await RNShare.open(options);
    return true;
  } catch (error) {
    if (error instanceof Error && error.message === CLOSED) return false;
    throw error;
  }
}
