const withPackageCode = require('./withPackageCode.cjs');

const fault = 'Phones lose stored data that they fail to read';
const name = '@react-native-async-storage/async-storage';

const onAndroid = {
  platform: 'android',
  name,
  file: 'android/src/main/java/com/reactnativecommunity/asyncstorage/ReactDatabaseSupplier.java',
  times: 1,
  fault,
};

const keepDatabase = {
  ...onAndroid,
  from: `try {
        if (tries > 0) {
          deleteDatabase();
        }
        mDb = getWritableDatabase();`,
  to: `try {
        mDb = getWritableDatabase();`,
};

const returnFailure = {
  ...onAndroid,
  from: `if (mDb == null) {
      throw lastSQLiteException;`,
  // An exception would end the app.
  to: `if (mDb == null || !mDb.isOpen()) {
      return false;`,
};

const keepEntry = {
  platform: 'ios',
  name,
  file: 'ios/RNCAsyncStorage.mm',
  from: `} else {
                // file does not exist after all`,
  to: `} else if (!*errorOut) {
                // file does not exist after all`,
  times: 1,
  fault,
};

/**
 * Keeps the key-value store when the phone fails to read it, for example because it is full. By default, the package
 * then deletes the whole store on Android, and forgets the entry on iPhones.
 */
module.exports = withPackageCode(keepDatabase, returnFailure, keepEntry);
