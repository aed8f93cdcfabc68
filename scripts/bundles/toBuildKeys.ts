import developmentKeys from '../../app/core/config/developmentKeys.json' with { type: 'json' };

const usualHost = new URL(developmentKeys.WALLET_MANAGER_URL).host;

/** All keys of a build that uses the sandbox at this host. The developer's own environment variables override them. */
export const toBuildKeys = (host = usualHost): Record<string, string> =>
  Object.fromEntries(
    Object.entries(developmentKeys).map(([key, value]) => [
      `EXPO_PUBLIC_${key}`,
      value.replace(usualHost, host),
    ]),
  );
