/*
 * Checks the body of each request and signs its text through signText, under the name of the shop
 * it is meant for. The two binance routes share one body shape, but only sign-gen uses
 * additionalTime.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { json, readAs } from '../../http/answers.ts';
import type { Routes } from '../../http/routes.ts';
import { signText } from '../signText.ts';

const $payload = z.strictObject({ payload: z.string().min(1), additionalTime: z.number() });

/** Signs the wallet's requests to shops. This needs no API key. */
export const signatureRoutes: Routes = {
  'POST /wallet-manager/v2/public/moonpay/sign': request => {
    const { query } = readAs(z.strictObject({ query: z.string().startsWith('?') }), request);
    return json({ signature: signText('moonpay', query) });
  },

  'POST /wallet-manager/v2/public/binance/sign-gen': request => {
    const { payload, additionalTime } = readAs($payload, request);
    // In milliseconds, shifted by additionalTime. The timestamp and the nonce are returned too,
    // because they are part of the signed text.
    const timestamp = Date.now() + additionalTime;
    const nonce = randomUUID();
    return json({
      signature: signText('binance', `${timestamp}\n${nonce}\n${payload}\n`),
      nonce,
      timestamp,
    });
  },

  'POST /wallet-manager/v2/public/binance/sign': request =>
    json({ signature: signText('binance', readAs($payload, request).payload) }),
};
