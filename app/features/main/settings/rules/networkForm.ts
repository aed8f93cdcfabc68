import type { ChainConfig } from 'app/chains/ChainConfig';
import { normalizeRpcUrl } from 'app/chains/rules/chainConfigId';
import { readTypedUrl } from 'app/core/links/readTypedUrl';
import appLabels from 'app/design-system/labels/appLabels';
import { COIN_DECIMALS } from 'kits/chains';
import { readNumber } from 'kits/readNumber';
import { trimMarks } from 'kits/trimMarks';
import { z } from 'zod';

const label = appLabels.addEditCustomRpc;

const text = (error: string) => z.string().overwrite(trimMarks).min(1, error);
/** Only `http:` and `https:`. Others can't be requested, and a browser would run the code in a `javascript:` URL. */
const webUrl = (error: string) =>
  z
    .string()
    .overwrite(readTypedUrl)
    .refine(url => URL.canParse(url) && /^https?:$/.test(new URL(url).protocol), error);

/** Parses the typed fields of a custom network. `saveCustomNetwork` then compares the chain ID with the node's. */
export const $networkForm = z.object({
  networkName: text(label.networkName.error),
  rpcUrl: webUrl(label.rpcUrl.error),
  chainId: z.coerce
    .number()
    .int(label.chainId.error)
    .positive(label.chainId.error)
    .max(Number.MAX_SAFE_INTEGER, label.chainId.error),
  currencySymbol: text(label.currencySymbol.error),
  blockExplorerUrl: z.literal('').or(webUrl(label.blockExplorerUrl.error)),
});

/** The fields as they are typed. */
export type NetworkForm = Record<keyof typeof $networkForm.shape, string>;
export type NetworkFormValues = z.output<typeof $networkForm>;

export const toForm = (config?: ChainConfig): NetworkForm => ({
  networkName: config?.chainName ?? '',
  rpcUrl: config?.rpcUrl ?? '',
  chainId: config ? String(config.chainId) : '',
  currencySymbol: config?.nativeToken.symbol ?? '',
  blockExplorerUrl: config?.explorerUrl ?? '',
});

/**
 * Reads a chain ID while it is typed, such as "٥٦" as "56". Returns `undefined` if the text can't become a chain ID.
 */
export function readChainId(typed: string): string | undefined {
  const text = readNumber(typed);
  return /^\d*$/.test(text) && Number.isSafeInteger(Number(text)) ? text : undefined;
}

/** Removes a slash at the end, so that both spellings of a URL count as one network. */
export const toNodeUrl = (rpcUrl: string): string =>
  normalizeRpcUrl(normalizeRpcUrl(rpcUrl).replace(/\/$/, ''));

/** A name without a dot or with ".local" at its end, or an IP address. */
const LOCAL_HOST = /^[^.]+$|\.local$|^[\d.]+$/;

/** Released apps block `http:` URLs, except for those of the local network on iPhones. */
export function isBlockedOnPhones(rpcUrl: string, isIOS: boolean): boolean {
  const { protocol, hostname = '' } = URL.parse(rpcUrl) ?? {};
  return protocol === 'http:' && !(isIOS && LOCAL_HOST.test(hostname));
}

export function toChainConfig(form: NetworkFormValues): ChainConfig {
  const { networkName, currencySymbol: symbol } = form;
  return {
    displayName: networkName,
    chainName: networkName,
    rpcUrl: toNodeUrl(form.rpcUrl),
    chainId: form.chainId,
    explorerUrl: form.blockExplorerUrl,
    nativeToken: { symbol, name: symbol, decimals: COIN_DECIMALS },
    isCustom: true,
  };
}
