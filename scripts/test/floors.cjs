// The rooms of the app from the ground up, with what each is for. A room uses only those before it;
// types may be looked up anywhere.
const rooms = {
  assets: 'pictures and fonts',
  platform: 'what a device gives',
  'design-system': 'how things look, whatever they show',
  core: 'servers, configuration, settings and whatever else every room needs',
  amounts: 'how money is written',
  chains: 'networks and names of addresses',
  wallets: 'accounts, keys and signing',
  lock: 'who may open the wallet',
  holdings: 'what accounts own and what it is worth',
  connections: 'who may ask the wallet for something',
  transactions: 'how a transaction is made, sent and followed',
  features: 'screens and what only they need',
  shell: 'what starts and joins everything',
};
/**
 * The order in which the keys are written is the rule itself, since JavaScript keeps it for names
 * like these. Moving a line in `rooms` changes what that room may import.
 */
const order = Object.keys(rooms);

// Tests, and what they share.
const notTests = { pathNot: '\\.test\\.tsx?$|/testing/' };

/**
 * One rule for each room but the last, which has nothing above it. For `wallets`, at index 6, the
 * forbidden path is `^app/(lock|holdings|connections|transactions|features|shell)/`. The names go
 * into regular expressions as they are, so a name with special characters would need escaping.
 */
const looksUp = order.slice(0, -1).map((room, floor) => ({
  name: `${room}-looks-up`,
  severity: 'error',
  comment:
    `${room}/ holds ${rooms[room]}, and knows nothing of the rooms above it. What it uses there belongs ` +
    `in ${room}/ or below it; what only has to happen there too follows an event (app/core/store/walletEvents.ts).`,
  from: { path: `^app/${room}/`, ...notTests },
  to: {
    path: `^app/(${order.slice(floor + 1).join('|')})/`,
    // The device's own dialogs are drawn in the theme's colours.
    ...(room === 'platform' && { pathNot: '^app/design-system/tokens/' }),
    dependencyTypesNot: ['type-only'],
  },
}));

// `$1` stands for what the group in `from` matched. For a file in `app/features/main/browser/` it
// is `main/browser`, so imports within that folder pass and those from `app/features/main/`
// siblings are refused. The rules can leave out `type-only` imports because `tsPreCompilationDeps:
// 'specify'` makes dependency-cruiser tell them apart from the others.
module.exports = {
  forbidden: [
    ...looksUp,
    {
      name: 'features-apart',
      severity: 'error',
      comment:
        'No feature imports another. What two of them need belongs in the room of its subject: ' +
        `${order
          .slice(order.indexOf('core'), order.indexOf('features'))
          .map(room => `${room}/ for ${rooms[room]}`)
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
        'What people install holds nothing of the sandbox, the browser tests or the scripts.',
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
