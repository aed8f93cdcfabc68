/** "denied" can still be asked for; "blocked" only the system's settings change. */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'blocked' | 'unavailable';

/** Something that the system asks its owner about, as the device facility that needs it gives it. */
export interface Permission<Name extends string = string> {
  name: Name;
  check(): Promise<PermissionStatus>;
  request(): Promise<PermissionStatus>;
}

/**
 * Asks for those permissions that are still open, and gives the status of each by its name. Null
 * when nothing was given or the system fails: callers take it as a refusal.
 */
export async function safeRequestPermissions<Name extends string>(
  permissions?: Permission<Name> | Permission<Name>[],
): Promise<Record<Name, PermissionStatus> | null> {
  if (!permissions) return null;
  try {
    const statuses: [Name, PermissionStatus][] = [];
    // One after the other: the system shows one question at a time.
    for (const permission of [permissions].flat()) {
      const status = await permission.check();
      statuses.push([permission.name, status === 'denied' ? await permission.request() : status]);
    }
    return Object.fromEntries(statuses) as Record<Name, PermissionStatus>;
  } catch {
    return null;
  }
}
