import RNShare, { type ShareOptions } from 'react-native-share';

/** The error messages when the user closes the share sheet, or the folder picker of an iPhone. */
const CLOSED = ['User did not share', 'CANCELLED'];

/** For phones. Lets the user choose an app. Resolves with whether they did, and rejects if sharing failed. */
export async function openShareSheet(options: ShareOptions): Promise<boolean> {
  try {
    await RNShare.open(options);
    return true;
  } catch (error) {
    if (error instanceof Error && CLOSED.includes(error.message)) return false;
    throw error;
  }
}
