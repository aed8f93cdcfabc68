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

/** What a request asks for, once nothing speaks against paying it. */
export interface Payment {
  token: FungibleToken;
  recipient: string;
  /** In whole tokens. */
  amount: string;
}

/** No contract holds a number of more digits. Written out, "1e999999999" would fill the memory. */
const TOO_MUCH = '1e78';

/** Says why a request can't be paid. */
export class PaymentRefusal extends Error {}

/** Reads a payment out of a request, in the one way that it can be meant. Rejects any other. */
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
  if (!isAddress(recipient) || !isAddress(address)) throw new PaymentRefusal(label.address);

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

/** Whole amounts of what can be divided say so: "1500.0". No amount is "0", which the first digit replaces. */
function formatUnits(raw: BigNumber, decimals: number): string {
  if (raw.isZero()) return '0';
  const amount = raw.shiftedBy(-decimals);
  return decimals > 0 && amount.isInteger() ? amount.toFixed(1) : amount.toFixed();
}

/** Says why nothing can be paid on a chain. */
function describeChainProblem(chainId: number | undefined): string | undefined {
  if (!chainId) return label.noChain;
  const isOfChain = (config: { chainId: number }) => config.chainId === chainId;
  if (getActiveChainConfigs().some(isOfChain)) return undefined;
  const known = getAllChainConfigs({ includeCustom: isCustomRPCEnabled() }).find(isOfChain);
  return known
    ? appLabels.formatString(label.inactiveChain, known.displayName)
    : appLabels.formatString(label.unknownChain, chainId);
}

/** The account's tokens. Right after the start their first list may still be on its way. */
async function listHeldTokens(): Promise<FungibleToken[]> {
  const { initiate } = fungibleTokensApi.endpoints.fungibleTokens;
  const question = initiate(selectHoldingsQuery(store.getState()), { subscribe: false });
  return (await store.dispatch(question).unwrap()).items;
}
