/*
 * Keeps push preferences in memory, by device ID, for as long as the route table lives. Every
 * route but the reset goes through `openDevice`, so no registration has to come first. Three
 * routes share `takeAddresses`, which adds addresses, and the preference routes read and change
 * the switches.
 */
import { z } from 'zod';
import { json, readAs } from '../../http/answers.ts';
import type { Handler, Routes } from '../../http/routes.ts';

const $preferences = z.object({
  device_id: z.string(),
  receive_news: z.boolean().optional(),
  receive_special_offers: z.boolean().optional(),
  balance_notifications: z.array(
    z.object({ address: z.string(), receive_balances_change: z.boolean() }),
  ),
});

interface Preferences {
  receive_news: boolean;
  receive_special_offers: boolean;
  /** By address. A missing address gets no messages. */
  readonly balances: Map<string, boolean>;
}

const $device = z.looseObject({ id: z.string() });
const $addresses = z.looseObject({ addresses: z.array(z.string()) });

/** The devices that get push messages, and their preferences. */
export function pushDeviceRoutes(): Routes {
  const devices = new Map<string, Preferences>();

  // Returns the stored object itself, so callers change a device by changing what they get. An
  // unknown ID is stored with everything off, even if the request only reads.
  const openDevice = (id: string): Preferences => {
    const device = devices.get(id) ?? {
      receive_news: false,
      receive_special_offers: false,
      balances: new Map<string, boolean>(),
    };
    devices.set(id, device);
    return device;
  };

  const takeAddresses: Handler = (request, { id = '' }) => {
    for (const address of readAs($addresses, request).addresses) {
      const { balances } = openDevice(id);
      // A new address starts with messages on, but one that was switched off stays off when the
      // device sends its addresses again.
      balances.set(address, balances.get(address) ?? true);
    }
    return json({});
  };

  return {
    'POST /wallet-manager/v2/private/devices/registration': request => {
      openDevice(readAs($device, request).id);
      return json({});
    },
    'PUT /wallet-manager/v2/private/devices/:id/push-token': takeAddresses,
    'PUT /wallet-manager/v2/private/devices/:id/addresses': takeAddresses,
    'PUT /wallet-manager/v2/private/devices/:id/reset': (_request, { id = '' }) => {
      devices.delete(id);
      return json({});
    },
    'PUT /device-manager/v1/public/devices/wallet/:id/notification': takeAddresses,

    'GET /wallet-manager/v2/private/preferences': ({ query }) => {
      // The answer covers the addresses in the query, not all stored ones. They must be spelled as
      // they were stored, because the map's keys keep their capitals.
      const { balances, ...wishes } = openDevice(query.get('device_id') ?? '');
      const addresses = (query.get('addresses') ?? '').split(',').filter(Boolean);
      return json({
        ...wishes,
        balance_notifications: addresses.map(address => ({
          address,
          receive_balances_change: balances.get(address) ?? false,
        })),
      });
    },
    'PUT /wallet-manager/v2/private/preferences': request => {
      const { device_id, balance_notifications, ...wishes } = readAs($preferences, request);
      const device = openDevice(device_id);
      // A switch missing from the body is no key of `wishes`, so its stored value survives. The
      // schema strips unknown keys, so nothing else gets into the device.
      Object.assign(device, wishes);
      for (const { address, receive_balances_change } of balance_notifications) {
        device.balances.set(address, receive_balances_change);
      }
      return json({});
    },
  };
}
