/*
 * Feeds `safeRequestPermissions` with fake permissions of a fixed status, and checks both the
 * returned statuses and which prompts were opened.
 */
import { type PermissionStatus, safeRequestPermissions } from './safeRequestPermissions';

/**
 * `request` always grants, so a permission that starts as "denied" and ends as "granted" must have
 * been requested.
 */
const permission = (name: string, status: PermissionStatus) => ({
  name,
  check: async () => status,
  request: jest.fn(async (): Promise<PermissionStatus> => 'granted'),
});

test('requests only the permissions that can still be requested', async () => {
  const camera = permission('camera', 'granted');
  const photos = permission('photos', 'blocked');
  const calendar = permission('calendar', 'denied');
  expect(await safeRequestPermissions([camera, photos, calendar])).toEqual({
    camera: 'granted',
    photos: 'blocked',
    calendar: 'granted',
  });
  expect(camera.request).not.toHaveBeenCalled();
  expect(photos.request).not.toHaveBeenCalled();
});

test('returns null without a permission, or if the system fails', async () => {
  // `check` comes after the spread, so the rejecting version replaces the working one.
  const broken = { ...permission('camera', 'denied'), check: () => Promise.reject(new Error()) };
  expect(await safeRequestPermissions()).toBeNull();
  expect(await safeRequestPermissions(broken)).toBeNull();
});
