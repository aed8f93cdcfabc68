/*
 * Compares phrases, derived keys and signatures with fixed results. The signer tests import a key
 * into an in-memory device and unlock it first, so each signature also covers the storing and
 * finding of that key. Signatures can be compared as whole texts because ethers derives the nonce
 * of a signature from the key and the digest, not from chance.
 */
import { HDNodeWallet, JsonRpcProvider, Transaction } from 'ethers';
import { createPhrase } from '../keys/phrase';
import { createDevice } from '../testing/createDevice';
import { nodeCrypto } from '../testing/NodeEncryptor';
import { DefaultSigner } from './DefaultSigner';

async function signerOf(privateKey: string): Promise<DefaultSigner> {
  const { wallets } = createDevice().start();
  await wallets.unlock('123456');
  const [account] = await (await wallets.addPrivateKeyWallet(privateKey)).getAccounts();
  // The signer gets the module instead of the key, and asks it for the key at each signature. It
  // has no provider, so requests must arrive complete.
  return new DefaultSigner(account?.address ?? '', wallets);
}

test('BIP-39: derives a phrase from entropy, and a seed from the phrase', async () => {
  // 128 bits are 16 bytes, each 0x7f here instead of a random one.
  const phrase = await createPhrase(length => new Uint8Array(length).fill(0x7f), 128);
  expect(phrase).toBe(
    'legal winner thank year wave sausage worth useful legal winner thank yellow',
  );
  // The salt is "mnemonic" followed by the passphrase, here "TREZOR". `deriveAccounts` uses no
  // passphrase, so its seed for the same phrase differs from this one.
  const seed = await nodeCrypto.pbkdf2(phrase, 'mnemonicTREZOR', 2048, 64, 'sha512');
  expect(Buffer.from(seed).toString('hex')).toBe(
    '2e8905819b8723fe2c1d161860e5ee1830318dbf49a83bd451cfb8440c28bd6fa457fe1296106559a3c80937a1c1069be3a3a5bd381ee6260e8d9739fce1f607',
  );
});

// This covers ethers alone, on which `deriveAccounts` relies for everything up to the parent key.
// The path mixes hardened steps, marked by an apostrophe, with normal ones.
test('BIP-32: a seed gives the published extended key', () => {
  const master = HDNodeWallet.fromSeed('0x000102030405060708090a0b0c0d0e0f');
  expect(master.derivePath("m/0'/1/2'/2/1000000000").extendedKey).toBe(
    'xprvA41z7zogVVwxVSgdKUHDy1SKmdb533PjDz7J6N6mV6uS3ze1ai8FHa8kmHScGpWmj4WggLyQjgPie1rFSruoUihUZREPSL39UNdE3BBDu76',
  );
});

test('EIP-191: a message is signed with its prefix', async () => {
  const signer = await signerOf(
    '0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318',
  );
  // The signed bytes are 0x19, "Ethereum Signed Message:", a line feed, the length "9" and then
  // the text.
  await expect(signer.signMessage('Some data')).resolves.toBe(
    '0xb91467e570a6466aa9e9876cbcd013baba02900b8979d43fe208a4a4f339f5fd6007e74cd82e037b800186422fc2da167c747ef045e5d18a5f5d4300f8e1a0291c',
  );
});

test("EIP-712: the standard's example gets its published signature, with or without unused types", async () => {
  const person = [
    { name: 'name', type: 'string' },
    { name: 'wallet', type: 'address' },
  ];
  // Neither `Mail` nor `Unused` is referred to by another type. ethers would reject such a set as
  // ambiguous, so `hashTypedData` must drop `Unused` before it builds the encoder.
  const mail = {
    types: {
      EIP712Domain: [
        { name: 'name', type: 'string' },
        { name: 'version', type: 'string' },
        { name: 'chainId', type: 'uint256' },
        { name: 'verifyingContract', type: 'address' },
      ],
      Person: person,
      Mail: [
        { name: 'from', type: 'Person' },
        { name: 'to', type: 'Person' },
        { name: 'contents', type: 'string' },
      ],
      Unused: person,
    },
    primaryType: 'Mail',
    domain: {
      name: 'Ether Mail',
      version: '1',
      chainId: 1,
      verifyingContract: '0xCcCCccccCCCCcCCCCCCcCcCccCcCCCcCcccccccC',
    },
    message: {
      from: { name: 'Cow', wallet: '0xCD2a3d9F938E13CD947Ec05AbC7FE734Df8DD826' },
      to: { name: 'Bob', wallet: '0xbBbBBBBbbBBBbbbBbbBbbbbBBbBbbbbBbBbbBBbB' },
      contents: 'Hello, Bob!',
    },
  };
  // The key of the standard's example: the hash of "cow".
  const signer = await signerOf(
    '0xc85ef7d79691fe79573b1a7064c19c1a9819ebdbd1faaab1a8ec92344438aaf4',
  );
  // Some dApps send mixed-case addresses with a wrong checksum.
  const text = JSON.stringify(mail);
  // The second text flips the case of some letters in the contract's and Bob's addresses, which
  // breaks their checksums. The signature must stay the same, because only the bytes of an address
  // are hashed.
  for (const written of [text, text.replace('0xCcCC', '0xcCcC').replace('0xbBbB', '0xBBbB')]) {
    await expect(signer.signTypedDataV4(written)).resolves.toBe(
      '0x4355c47d63924e8a72e509b65029052eb6c299d53a04e167c5775fd466751c9d07299936d304c153f6443dfa05f40ff007d72911b6f72307f996231605b915621c',
    );
  }
});

test('EIP-1559: a signed transaction matches the published bytes', async () => {
  const signer = await signerOf(
    '0x8f2a55949038a9610f50fb23b5883af3b4ecb3c3bb792cbcefbd1542c692be63',
  );
  const request = {
    type: 2,
    chainId: 4,
    nonce: 819,
    maxPriorityFeePerGas: 75853,
    maxFeePerGas: 121212,
    gasLimit: 35552,
    to: '0x000000000000000000000000000000000000aaaa',
    value: 43203529,
    data: '0x',
  };
  const signed = await signer.signTransaction(request);
  // A `Transaction` has getters instead of plain fields, so this fails if the signer ever copies
  // the request with a spread.
  await expect(signer.signTransaction(Transaction.from(request))).resolves.toBe(signed);
  await expect(signer.signTransaction({ ...request, from: request.to })).rejects.toThrow(
    "can't sign for",
  );
  // ethers reads a missing chain id as 0, which the signer refuses before it signs.
  const forAnyChain = { to: request.to, nonce: 1, gasPrice: 1, gasLimit: 21000 };
  await expect(signer.signTransaction(forAnyChain)).rejects.toThrow('has no chain id');
  // The network is static, so the provider answers with chain 5 without asking a node. `gasPrice`
  // leads the request into the signer's own branch of `populateTransaction`, which compares 4 with
  // 5 before it needs a nonce or a gas estimate.
  const elsewhere = signer.connect(new JsonRpcProvider(undefined, 5, { staticNetwork: true }));
  const forFour = { ...forAnyChain, chainId: 4 };
  await expect(elsewhere.populateTransaction(forFour)).rejects.toThrow('for another chain');
  // After the type 02 and the list header f86e come chain 04 and nonce 820333: 819 is 0x333, in
  // two bytes.
  expect(signed).toBe(
    '0x02f86e048203338301284d8301d97c828ae094000000000000000000000000000000000000aaaa8402933bc980c080a00f924cb68412c8f1cfd74d9b581c71eeaf94fff6abdde3e5b02ca6b2931dcf47a07dd1c50027c3e31f8b565e25ce68a5072110f61fce5eee81b195dd51273c2f83',
  );
});
