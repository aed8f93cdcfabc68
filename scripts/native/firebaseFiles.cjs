const { existsSync } = require('node:fs');
const path = require('node:path');

/**
 * Push messages need the wallet's own Firebase project. Its two files belong in the project's root. Without them, the
 * phone apps are built without push messages.
 */
const firebaseFiles = { android: './google-services.json', ios: './GoogleService-Info.plist' };

const root = path.resolve(__dirname, '../..');
const hasFirebaseFiles = Object.values(firebaseFiles).every(file =>
  existsSync(path.join(root, file)),
);

module.exports = { firebaseFiles, hasFirebaseFiles };
