import { Sig } from 'app/chains/Sig';
import { getChainConfigById } from 'app/chains/state/readChains';
import { $address, $decimals, $name, dispensable } from 'app/core/api/fields';
import type { RootState } from 'app/shell/store/store';
import { z } from 'zod';

const $storedToken = z.object({
  configId: z.string(),
  // A custom token must not take the place of the chain's native coin.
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
 * The tokens that the user added to an account. Damaged records are left out. `storedId` is the token's ID from the
 * time when it was added. The present `sigId` may differ, since it depends on the network's URL and on the spelling of
 * the contract's address.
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
