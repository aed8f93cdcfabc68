import { getChainConfigFromChainId } from 'app/chains/state/readChains';
import { Navigate } from 'app/core/navigation/rootNavigate';
import { store } from 'app/core/store/access';
import type { Field } from '../../state/dexSlice';
import { readTokenId } from '../../state/selectDexToken';

/** Opens the list of tokens for one side. It begins with the network of that side's present token. */
export function openDexTokenList(targetedField: Field): void {
  const place = readTokenId(store.getState().dex[targetedField] ?? '');
  const targetChainConfig = place && getChainConfigFromChainId(place.chainId);
  Navigate.main({ screen: 'DexTokenList', params: { targetedField, targetChainConfig } });
}
