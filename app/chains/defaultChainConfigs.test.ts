import { toUnit } from 'app/core/strangers/strangerTexts';
import { DEFAULT_CHAIN_CONFIGS } from './defaultChainConfigs';

test('the coins that the wallet itself knows keep their whole symbols', () => {
  const symbols = DEFAULT_CHAIN_CONFIGS.map(({ nativeToken }) => nativeToken.symbol);
  expect(symbols.map(toUnit)).toEqual(symbols);
});
