/** "denied" can still be requested. "blocked" can only be changed in the system's settings. */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

/**
 * A permission that the user grants in a prompt of the system. The module that needs it provides it, such as
 * `app/platform/calendar`.
 */
export interface Permission<Name extends string = string> {
  name: Name;
  check(): Promise<PermissionStatus>;
  request(): Promise<PermissionStatus>;
}

/**
 * Requests the permissions that aren't granted but can still be requested. Returns the status of each permission by its
 * name, or `null` if none is given or the system fails: callers treat that as a refusal.
 */
export async function safeRequestPermissions<Name extends string>(
  permissions?: Permission<Name> | Permission<Name>[],
): Promise<Record<Name, PermissionStatus> | null> {
  if (!permissions) return null;
  try {
    const statuses: [Name, PermissionStatus][] = [];
    // One after the other: the system shows one prompt at a time.
    for (const permission of [permissions].flat()) {
      const status = await permission.check();
      statuses.push([permission.name, status === 'denied' ? await permission.request() : status]);
    }
    return Object.fromEntries(statuses) as Record<Name, PermissionStatus>;
  } catch {
    return null;
  }
}
