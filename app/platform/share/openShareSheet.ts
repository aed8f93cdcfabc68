import RNShare, { type ShareOptions } from 'react-native-share';

/** Of the system's sheet, and of the iPhone's choice of a folder. */
const CLOSED = ['User did not share', 'CANCELLED'];

/** For phones: lets the person choose an app. Answers whether they did, and rejects when it failed. */
export async function openShareSheet(options: ShareOptions): Promise<boolean> {
  try {
    await RNShare.open(options);
    return true;
  } catch (error) {
    if (error instanceof Error && CLOSED.includes(error.message)) return false;
    throw error;
  }
}
