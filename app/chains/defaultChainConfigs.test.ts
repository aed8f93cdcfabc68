/*
 * Makes sure that `toUnit` returns each built-in coin's symbol unchanged, so a symbol it would
 * shorten fails here.
 */
import { toUnit } from 'app/core/untrustedTexts/untrustedTexts';
import { DEFAULT_CHAIN_CONFIGS } from './defaultChainConfigs';

test("the symbols of the built-in networks' coins are never cut off", () => {
  const symbols = DEFAULT_CHAIN_CONFIGS.map(({ nativeToken }) => nativeToken.symbol);
  expect(symbols.map(toUnit)).toEqual(symbols);
});
