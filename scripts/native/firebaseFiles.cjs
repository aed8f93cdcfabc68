const { existsSync } = require('node:fs');
const path = require('node:path');

/**
 * Phones get push messages through the wallet's own Firebase project, whose two files belong into
 * the project's root. Without them the native apps are built without push, and work otherwise.
 */
const firebaseFiles = { android: './google-services.json', ios: './GoogleService-Info.plist' };

const root = path.resolve(__dirname, '../..');
const hasFirebaseFiles = Object.values(firebaseFiles).every(file =>
  existsSync(path.join(root, file)),
);

module.exports = { firebaseFiles, hasFirebaseFiles };
