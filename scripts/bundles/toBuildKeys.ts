import developmentKeys from '../../app/core/config/developmentKeys.json' with { type: 'json' };

const usualHost = new URL(developmentKeys.WALLET_MANAGER_URL).host;

/** All keys of a build that talks to the sandbox at that host. Those that the developer has set hold over them. */
export const toBuildKeys = (host = usualHost): Record<string, string> =>
  Object.fromEntries(
    Object.entries(developmentKeys).map(([key, value]) => [
      `EXPO_PUBLIC_${key}`,
      value.replace(usualHost, host),
    ]),
  );
