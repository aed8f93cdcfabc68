const ORIGINS = ['UNIVERSAL_LINK_PREFIX', 'STAGING_UNIVERSAL_LINK_PREFIX', 'FURTHER_LINK_PREFIX'];

/** Makes phones open links to the wallet's own websites in the app. The websites must allow it, too. */
module.exports = function withUniversalLinks(config) {
  const hosts = ORIGINS.map(key => process.env[`EXPO_PUBLIC_${key}`])
    .filter(Boolean)
    .map(origin => new URL(origin).host);
  if (hosts.length === 0) return config;
  const filter = {
    action: 'VIEW',
    autoVerify: true,
    category: ['BROWSABLE', 'DEFAULT'],
    data: hosts.map(host => ({ scheme: 'https', host })),
  };
  return {
    ...config,
    ios: { ...config.ios, associatedDomains: hosts.map(host => `applinks:${host}`) },
    android: { ...config.android, intentFilters: [filter] },
  };
};
