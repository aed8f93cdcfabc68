// The folders of `app/` are layers. This is their order, the lowest first, with the contents of each.
// A layer imports only those before it. Types may be imported from anywhere.
const layers = {
  assets: 'images and fonts',
  platform: 'the facilities of a device',
  'design-system': 'components, icons, texts and the theme',
  core: 'the server client, configuration, settings and helpers for every layer',
  amounts: 'entering and formatting amounts',
  chains: 'networks and names of addresses',
  wallets: 'accounts, keys and signing',
  lock: 'the PIN, biometrics and the auto-lock',
  holdings: "accounts' tokens and NFTs, and their value",
  connections: 'dApps, their sessions and their requests',
  transactions: 'building, reviewing, sending and following transactions',
  features: 'screens, and code that only they need',
  shell: 'the entry, the store and the navigators',
};
/**
 * The position of a key decides what its layer may import, so a new folder in `app/` must be
 * entered at the right height. A folder that isn't a key gets no upward rule, and importing from
 * it breaks none.
 */
const order = Object.keys(layers);

// Excludes tests and their helpers.
const notTests = { pathNot: '\\.test\\.tsx?$|/testing/' };

/**
 * Each layer is paired with the names after it: `transactions`, at index 10, must not import from
 * `^app/(features|shell)/`. `shell` is left out, as its list would be empty. For layers other than
 * `platform` the spread of `false` adds nothing, so only `platform` gets the exception for the
 * theme's tokens.
 */
const importsUpwards = order.slice(0, -1).map((layer, index) => ({
  name: `${layer}-imports-upwards`,
  severity: 'error',
  comment:
    `${layer}/ holds ${layers[layer]}, and must not import the layers above it. Move the imported code to ` +
    `${layer}/ or below. To make a higher layer react, dispatch an event (app/core/store/walletEvents.ts).`,
  from: { path: `^app/${layer}/`, ...notTests },
  to: {
    path: `^app/(${order.slice(index + 1).join('|')})/`,
    // The browser's stand-ins for system dialogs use the theme's colours.
    ...(layer === 'platform' && { pathNot: '^app/design-system/tokens/' }),
    dependencyTypesNot: ['type-only'],
  },
}));

// The upward rules can't keep features apart, because all of them share one layer;
// `features-apart` does that by comparing folders through `$1`. From `app/features/onboarding/`,
// an import of `app/features/main/` fails. Its message lists the layers from `core` up to
// `transactions`, taken from `order`, so it follows changes to `layers`. Tests are exempt as
// importers in all these rules, so they may use the sandbox and the `/testing/` helpers.
module.exports = {
  forbidden: [
    ...importsUpwards,
    {
      name: 'features-apart',
      severity: 'error',
      comment:
        'No feature imports another. Code that two of them need belongs in the layer of its subject: ' +
        `${order
          .slice(order.indexOf('core'), order.indexOf('features'))
          .map(layer => `${layer}/ for ${layers[layer]}`)
          .join(', ')}.`,
      from: { path: '^app/features/(main/[^/]+|onboarding)/', ...notTests },
      to: {
        path: '^app/features/',
        pathNot: '^app/features/$1/',
        dependencyTypesNot: ['type-only'],
      },
    },
    {
      name: 'ships-alone',
      severity: 'error',
      comment:
        'Released apps must not contain code of the sandbox, the browser tests or the scripts.',
      from: { path: '^(app|kits)/', ...notTests },
      to: { path: '^(sandbox|e2e|scripts)/|/testing/', dependencyTypesNot: ['type-only'] },
    },
  ],
  options: {
    parser: 'swc',
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: 'specify',
    doNotFollow: { path: 'node_modules' },
    exclude: { path: 'node_modules' },
  },
};
