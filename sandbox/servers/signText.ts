import { createHmac, timingSafeEqual } from 'node:crypto';

/** Only the wallet's server and the shop itself know a shop's secret. */
const SECRETS = { moonpay: 'sandbox-moonpay', binance: 'sandbox-binance' };

type Shop = keyof typeof SECRETS;

export const signText = (shop: Shop, text: string): string =>
  createHmac('sha256', SECRETS[shop]).update(text).digest('base64');

export function isSigned(shop: Shop, text: string, signature: string): boolean {
  const [wanted, given] = [signText(shop, text), signature].map(it => Buffer.from(it));
  return wanted?.length === given?.length && timingSafeEqual(wanted as Buffer, given as Buffer);
}
