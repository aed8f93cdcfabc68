const withPackageCode = require('./withPackageCode.cjs');

const storage = {
  platform: 'android',
  name: 'react-native-keychain',
  file: 'android/src/main/java/com/oblador/keychain/cipherStorage/CipherStorageBase.kt',
  times: 1,
};

const keepKey = {
  ...storage,
  from: `  ): Key {
    var key: Key?
    do {`,
  // Up to Android 11, a connection to the keystore fails for good once the system has restarted the keystore's service.
  // So each call opens a new one.
  to: `  ): Key {
    cachedKeyStore = KeyStore.getInstance(KEYSTORE_TYPE).apply { load(null) }
    val present = getKeyStoreAndLoad().getKey(safeAlias, null)
    if (level == SecurityLevel.ANY) {
      return present ?: throw KeychainException("The key of this entry is missing", Errors.E_AUTH_INVALIDATED)
    }
    if (present != null && isKeyAlgorithmSupported(present, getEncryptionAlgorithm())) return present

    var key: Key?
    do {`,
  fault: 'Android phones replace the keys of wallets when the keystore fails for a moment',
};

const avoidStrongBox = {
  ...storage,
  from: '.setIsStrongBoxBacked(true)',
  to: '.setIsStrongBoxBacked(false)',
  fault: 'Some Android phones cannot decrypt what their StrongBox chip has encrypted',
};

/**
 * Keeps the keys that encrypt the credentials on Android. By default, if the keystore fails for a moment, the package
 * replaces the key, even while it only reads. Then the entry can't be decrypted any more.
 *
 * The security level `ANY` means reading, so each write must name another level. Otherwise the first write on a new
 * phone fails.
 */
module.exports = withPackageCode(keepKey, avoidStrongBox);
