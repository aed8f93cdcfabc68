import type { ChainConfig } from './ChainConfig';
import { getChainConfigId } from './rules/chainConfigId';
import {
  getAllChainConfigs,
  getChainConfigById,
  getCurrentChainConfig,
  isCustomRPCEnabled,
} from './state/readChains';

interface UnwrappedSig {
  /** The contract's address, or the zero address for the native coin. */
  salt: string;
  pieces: string[];
  supplemental: string[];
  chainConfig: ChainConfig;
  chainConfigId: string;
}

type Supplemental = (string | number | false | null | undefined)[];

const SEPARATOR = '_';

/**
 * Makes the id of an asset on exactly this network. `craft` gets only a chain ID, which a custom network may share with
 * a built-in one.
 */
const craftOn = (config: ChainConfig, address: string, ...supplemental: Supplemental): string =>
  [config.rpcUrl, address, ...supplemental].filter(Boolean).join(SEPARATOR);

/**
 * Makes the id of a token, a collection or an NFT. It starts with the network's RPC URL, to keep a custom network's
 * assets apart from those of the built-in one. While custom networks are switched on, the id is always for the
 * current network, whatever `chainId` is. Pass the token ID of an NFT as a string: the number 0 would be left out.
 */
function craft(chainId: number | string, address: string, ...supplemental: Supplemental): string {
  const config = isCustomRPCEnabled()
    ? getCurrentChainConfig()
    : getChainConfigById(String(chainId));
  if (!config) throw new Error('Chain config not found');
  return craftOn(config, address, ...supplemental);
}

function requireUnwrapped(id: string): UnwrappedSig {
  if (!id.includes(SEPARATOR)) throw new Error('Invalid signatureId');
  // `includeCustom`, because the list would otherwise lack Kestrel until the server has enabled it.
  const [chainConfig] = getAllChainConfigs({ includeCustom: true })
    .filter(({ isCustom }) => !isCustom || isCustomRPCEnabled())
    // The longest match counts: an RPC URL may contain the separator, and may be the beginning of another RPC URL.
    .filter(({ rpcUrl }) => id.startsWith(rpcUrl + SEPARATOR))
    .sort((a, b) => b.rpcUrl.length - a.rpcUrl.length);
  if (!chainConfig) throw new Error('Chain config not found');
  const { rpcUrl } = chainConfig;
  const [salt = '', ...supplemental] = id.slice(rpcUrl.length + 1).split(SEPARATOR);
  const pieces = [rpcUrl, salt, ...supplemental];
  return { salt, pieces, supplemental, chainConfig, chainConfigId: getChainConfigId(chainConfig) };
}

function unwrap(id: string, logErrors = false): UnwrappedSig | undefined {
  try {
    return requireUnwrapped(id);
  } catch (error) {
    if (logErrors) Log.error("Can't unwrap signatureId: ", error);
    return undefined;
  }
}

function validate(id: string, checkSalt?: (salt: string) => boolean, logErrors = false): boolean {
  try {
    const unwrapped = unwrap(id);
    if (!unwrapped) throw new Error('Invalid signatureId');
    return checkSalt?.(unwrapped.salt) ?? true;
  } catch (error) {
    if (logErrors) Log.error('Invalid signatureId: ', error);
    return false;
  }
}

/** Creates and reads the ids under which tokens, collections and NFTs are stored. */
export const Sig = { separator: SEPARATOR, craft, craftOn, unwrap, validate };
