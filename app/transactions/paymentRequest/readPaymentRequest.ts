import {
  getActiveChainConfigs,
  getAllChainConfigs,
  isCustomRPCEnabled,
} from 'app/chains/state/readChains';
import { selectExchangeRate } from 'app/core/rates/selectExchangeRate';
import { store } from 'app/core/store/access';
import appLabels from 'app/design-system/labels/appLabels';
import { selectHoldingsQuery } from 'app/holdings/holdingsQuery';
import type { FungibleToken } from 'app/holdings/tokens/FungibleToken';
import { fungibleTokensApi } from 'app/holdings/tokens/fungibleTokens';
import { inCurrency } from 'app/holdings/tokens/inCurrency';
import { BigNumber } from 'bignumber.js';
import { isAddress } from 'kits/chains';
import type { PaymentRequest } from './erc681';

const label = appLabels.paymentRefusals;

/** The payment of a valid request. */
export interface Payment {
  token: FungibleToken;
  recipient: string;
  /** In whole tokens. */
  amount: string;
}

/** A uint256 has at most 78 digits. Converting "1e999999999" to digits would exhaust the memory. */
const TOO_MUCH = '1e78';

/** Its message tells the user why the request can't be paid. */
export class PaymentRefusal extends Error {}

/** Converts a payment request into a payment. Rejects if the request is invalid or the account doesn't hold the token. */
export async function readPaymentRequest(request: PaymentRequest): Promise<Payment> {
  const { address, chainId, functionName, parameters, value = '0' } = request;
  const expiry = Number(parameters.expiry);
  if (expiry > 0 && expiry < Date.now()) throw new PaymentRefusal(label.expired);
  const chainProblem = describeChainProblem(chainId);
  if (chainProblem) throw new PaymentRefusal(chainProblem);

  const isTransfer = functionName === 'transfer';
  if (functionName !== undefined && !isTransfer) throw new PaymentRefusal(label.otherFunction);
  if (isTransfer && !parameters.uint256) throw new PaymentRefusal(label.noAmount);
  if (isTransfer && !parameters.address) {
    throw new PaymentRefusal(label.noRecipient);
  }
  const recipient = (isTransfer ? parameters.address : address) ?? '';
  // Whatever is sent to the zero address is lost.
  if (!isAddress(recipient) || !isAddress(address) || recipient === NativeTokenAddress) {
    throw new PaymentRefusal(label.address);
  }

  const raw = new BigNumber((isTransfer ? parameters.uint256 : value) ?? 0);
  if (!raw.isInteger() || raw.isNegative() || raw.gte(TOO_MUCH)) {
    throw new PaymentRefusal(label.amount);
  }

  const tokenAddress = isTransfer ? address.toLowerCase() : NativeTokenAddress;
  const token = (await listHeldTokens()).find(
    held => held.chainId === chainId && held.address === tokenAddress,
  );
  if (!token || Number(token.balance) === 0) throw new PaymentRefusal(label.balance);
  if (token.decimals === undefined) throw new PaymentRefusal(label.failed);
  return {
    token: inCurrency(token, selectExchangeRate(store.getState())),
    recipient,
    amount: formatUnits(raw, token.decimals),
  };
}

/**
 * Writes "1500.0" for a whole amount of a divisible token, and "0" for no amount: the first digit that the user types
 * replaces it.
 */
function formatUnits(raw: BigNumber, decimals: number): string {
  if (raw.isZero()) return '0';
  const amount = raw.shiftedBy(-decimals);
  return decimals > 0 && amount.isInteger() ? amount.toFixed(1) : amount.toFixed();
}

/** Returns why the user can't pay on a chain, or `undefined`. */
function describeChainProblem(chainId: number | undefined): string | undefined {
  if (!chainId) return label.noChain;
  const isOfChain = (config: { chainId: number }) => config.chainId === chainId;
  if (getActiveChainConfigs().some(isOfChain)) return undefined;
  const known = getAllChainConfigs({ includeCustom: isCustomRPCEnabled() }).find(isOfChain);
  return known
    ? appLabels.formatString(label.inactiveChain, known.displayName)
    : appLabels.formatString(label.unknownChain, chainId);
}

/** The account's tokens. Right after the start, this waits until they are loaded. */
async function listHeldTokens(): Promise<FungibleToken[]> {
  const { initiate } = fungibleTokensApi.endpoints.fungibleTokens;
  const question = initiate(selectHoldingsQuery(store.getState()), { subscribe: false });
  return (await store.dispatch(question).unwrap()).items;
}
