import { z } from 'zod';
import { json, Refusal, readAs } from '../http/answers.ts';
import type { Handler, Routes } from '../http/routes.ts';

const $device = z.looseObject({ id: z.string().min(1) });
const $change = z.record(z.string(), z.json());

/** The device-manager service: remembers the registered devices. */
export function deviceRoutes(): Routes {
  const devices = new Map<string, z.infer<typeof $device>>();

  const change: Handler = (request, { id = '' }) => {
    const device = devices.get(id);
    if (!device) throw new Refusal(404, `No device ${id}`);
    const changed = { ...device, ...readAs($change, request), id };
    devices.set(id, changed);
    return json(changed);
  };

  return {
    'POST /registration': request => {
      const device = readAs($device, request);
      devices.set(device.id, device);
      return json(device);
    },
    'PUT /:id/reset': (_request, { id = '' }) => {
      devices.delete(id);
      return json({ id });
    },
    'PUT /:id/notification': change,
    'PUT /:id/push-token': change,
    'GET /:id': (_request, { id = '' }) => {
      const device = devices.get(id);
      if (!device) throw new Refusal(404, `No device ${id}`);
      return json(device);
    },
  };
}
