import { Interface, parseUnits, toQuantity, ZeroAddress } from 'ethers';
import type { Chain } from './Chain.ts';

/** Sends the coins and tokens that users buy on the sandbox's shop pages. */
const SELLER = '0x5e11e40000000000000000000000000000000000';

const erc20 = new Interface(['function mint(address to, uint256 value)']);

/** Credits an address with an amount in whole coins or tokens. */
export async function deliver(
  chain: Chain,
  token: { readonly address: string; readonly decimal: number },
  to: string,
  amount: number,
): Promise<void> {
  const units = parseUnits(amount.toFixed(Math.min(token.decimal, 6)), token.decimal);
  const payment =
    token.address === ZeroAddress
      ? { to, value: toQuantity(units) }
      : { to: token.address, data: erc20.encodeFunctionData('mint', [to, units]) };
  await chain.call('anvil_setBalance', SELLER, toQuantity(units + 10n ** 18n));
  await chain.call('anvil_impersonateAccount', SELLER);
  await chain.call('eth_sendTransactionSync', { from: SELLER, ...payment });
}
