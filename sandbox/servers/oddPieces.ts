/**
 * NFT metadata as found in real collections, from token 1 on: kinds of images, kinds of traits, broken and malicious
 * ones.
 */
export const describeOddPieces = (pictures: string): readonly (object | string)[] => [
  { name: 'Raster', image: `${pictures}/raster.png` },
  { name: 'Vector', image: `${pictures}/vector.svg` },
  { name: 'Animated', image: `${pictures}/animated.gif` },
  { name: 'Film', image: `${pictures}/poster.png`, video: `${pictures}/film.mp4` },
  // 4096 pixels wide and high, and 20 MB.
  { name: 'Huge', image: `${pictures}/huge.png` },
  { name: 'Missing', image: `${pictures}/missing.png` },
  { name: 'Script', image: 'javascript:alert(1)', external_url: 'javascript:alert(2)' },
  { name: 'Distributed', image: 'ipfs://bafybeigdyrzt5sfp7udm7hu76uh7y26nf3/distributed.png' },
  { name: 'Traits', image: `${pictures}/traits.png`, attributes: TRAITS },
  '<h1>This is no JSON</h1>',
  {
    name: 'The Bird That Sat on the Longest Branch of the Oldest Tree and Wouldn’t Come Down 🐦',
    description: 'It sat there all summer, and nobody knew why. '.repeat(40),
    image: `${pictures}/long.png`,
    external_url: 'https://birds.example/longest-branch',
  },
];

/**
 * The traits cover the value types a reader must cope with: text, numbers, a boolean, a list, a
 * nested object and null. Times come in two forms, a number of seconds for "date" and ISO text for
 * "datetime". The last two entries break the usual shape: one has no `trait_type`, and the other
 * is a bare string, so code that reads a property of each entry gets undefined there. Declaring
 * the list below its user works because the function reads it only when called, after the module
 * has loaded.
 */
const TRAITS = [
  { trait_type: 'Song', value: 'Loud' },
  { trait_type: 'Feathers', value: 3120, display_type: 'number' },
  { trait_type: 'Migrates', value: true, display_type: 'boolean' },
  { trait_type: 'Eats', value: ['worms', 'seeds', 'crumbs'], display_type: 'array' },
  { trait_type: 'Hatched', value: 1_700_000_000, display_type: 'date' },
  { trait_type: 'Last seen', value: '2026-05-04T06:30:00Z', display_type: 'datetime' },
  { trait_type: 'Luck', value: 7, display_type: 'boost_percentage' },
  { trait_type: 'Nest', value: { tree: 'oak' } },
  { trait_type: 'Name of its mother', value: null },
  { value: 'A trait without a type' },
  'no trait at all',
];
