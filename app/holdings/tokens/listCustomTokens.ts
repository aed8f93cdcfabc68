import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address, $decimals, $name, dispensable } from 'app/core/api/fields';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';

const $storedToken = z.object({
  configId: z.string(),
  // A chain's own coin isn't added by hand, and nothing else may stand in its place.
  address: $address.refine(address => address !== NativeTokenAddress),
  decimals: z
    .unknown()
    .optional()
    .transform(stored => $decimals.safeParse(stored).data),
  symbol: dispensable($name),
  name: dispensable($name),
  logoUrl: dispensable(z.string()),
});

/**
 * The tokens that an account's owner added by hand. One that can't be read costs itself only. The id under
 * which a token is stored has the network's address and the contract's spelling of the day when it was
 * added, so it may differ from the token's id now.
 */
export const listCustomTokens = ({ portfolio }: RootState, owner: string) =>
  Object.entries(portfolio.customTokens[owner] ?? {}).flatMap(([storedId, stored]) => {
    const token = $storedToken.safeParse(stored).data;
    const config = token && getChainConfigById(token.configId);
    if (!config) return [];
    return {
      ...token,
      storedId,
      sigId: Sig.craftOn(config, token.address),
      chainId: config.chainId,
    };
  });

export type StoredToken = ReturnType<typeof listCustomTokens>[number];
