import {
  getChainConfigById,
  getChainConfigFromChainId,
  isProxyChainConfigId,
} from 'app/chains/state/readChains';
import { $safeArray, optional } from 'app/core/api/fields';
import { z } from 'zod';

// What the questions about an account's holdings have in common.

export const PROXY = '/proxy/v3';

/** Of toasts that tell about holdings. */
const TOAST_MS = 5000;

/**
 * The name under which a cache keeps an answer: the endpoint, the owner, the networks, and whatever
 * else belongs to the question. Settings that only change the answer's content are no part of it, so
 * that the old list stays on the screen until the new one is there.
 */
export function serializeQueryArgs(
  endpoint: string,
  owner: string,
  chainConfigIds: string | string[],
  ...further: (string | number | undefined)[]
): string {
  const networks = [chainConfigIds].flat().map(id => {
    const config = getChainConfigById(id);
    if (!config) return id;
    return config.isCustom ? config.rpcUrl : String(config.chainId);
  });
  const parts = [
    endpoint,
    owner,
    networks.filter(Boolean).join('|'),
    further.filter(Boolean).join('|'),
  ];
  return parts.filter(Boolean).join('$');
}

/** The chain ids of those networks that the server can be asked about. */
export const toServerChainIds = (chainConfigIds: string[]): number[] =>
  chainConfigIds.filter(isProxyChainConfigId).flatMap(id => getChainConfigById(id)?.chainId ?? []);

const $chainError = z
  .object({ chain_id: z.number(), msg: optional(z.string()) })
  .transform(({ chain_id, msg }) => {
    const message = msg || 'Something went wrong';
    const text = message.charAt(0).toUpperCase() + message.slice(1).toLowerCase();
    const config = getChainConfigFromChainId(chain_id);
    return config ? `(${config.displayName}) ${text}` : text;
  });

/** A text for each network that the server couldn't read. */
export const compactPortfolioChainError = (errors: unknown): string[] =>
  $safeArray(errors, $chainError, true);

/** Names the networks that an answer lacks. */
export function warnOfChainErrors(errors: unknown): void {
  if (!Array.isArray(errors) || errors.length === 0) return;
  const texts = compactPortfolioChainError(errors);
  const content = texts.join('\n\n') || 'Unknown error';
  Toast.arise({ content, intent: 'warning', duration: TOAST_MS });
}

export const warnOfFailure = (content: string, intent: 'danger' | 'warning' = 'danger'): void =>
  Toast.arise({ content, intent, duration: TOAST_MS });

/**
 * Questions are repeated every half a minute, and a fault that lasts is told once: by the first run
 * since the app started, and by each that the user asked for.
 */
export function createFirstRun() {
  let hasEnded = false;
  return {
    mayTell: (isReload?: boolean) => !hasEnded || isReload === true,
    end: () => {
      hasEnded = true;
    },
  };
}
