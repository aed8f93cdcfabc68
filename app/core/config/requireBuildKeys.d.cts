/**
 * Types a CommonJS function that takes environment variables, any of which may be undefined.
 */
export function requireBuildKeys(environment: Record<string, string | undefined>): void;
