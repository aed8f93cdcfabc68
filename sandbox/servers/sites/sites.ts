import { domainToASCII } from 'node:url';

export interface Site {
  /** Its host is NAME.localhost. */
  readonly name: string;
  readonly title: string;
  readonly type: 'dapp' | 'game';
  /** Its trust level in the discovery center. */
  readonly level: 'brindle' | 'partner' | 'community' | 'unknown';
  readonly text: string;
  readonly pages: readonly string[];
  /** The name of another site, whose icon it shows. An empty string for no icon. */
  readonly icon?: string;
  /** Replaces the title of all its pages. */
  readonly pageTitle?: string;
  /** Its pages change by `history.pushState`, without a load. */
  readonly isOnePage?: boolean;
  /** How many times each page repeats the text. */
  readonly length?: number;
  readonly movedTo?: string;
}

/** The sites that the discovery center lists and the search page finds. Any other NAME.localhost works too. */
export const SITES: readonly Site[] = [
  {
    name: 'garden',
    title: 'Garden Exchange',
    type: 'dapp',
    level: 'partner',
    text: 'Swap tokens among the flower beds.',
    pages: ['Swap', 'Pools', 'Rewards'],
  },
  {
    name: 'burrow',
    title: 'Burrow Lending',
    type: 'dapp',
    level: 'community',
    text: 'Lend what you have stored for the winter.',
    pages: ['Lend', 'Borrow', 'Questions'],
  },
  {
    name: 'flight',
    title: 'Flight School',
    type: 'game',
    level: 'partner',
    text: 'Raise a fledgling and win races.',
    pages: ['Lessons', 'Races', 'Champions'],
    isOnePage: true,
  },
  {
    name: 'bazaar',
    title: 'Bird Bazaar',
    type: 'dapp',
    level: 'brindle',
    text: 'Collect birds, nests and beads.',
    pages: ['Odd Birds', 'Field Birds', 'Nest Materials'],
  },
  {
    name: 'owls',
    title: 'Owl Chess',
    type: 'game',
    level: 'community',
    text: 'One move a night.',
    pages: ['Boards', 'Ranks'],
  },
  {
    name: 'harbour',
    title: 'Harbour Savings',
    type: 'dapp',
    level: 'partner',
    text: 'Dollars that stay in port.',
    pages: ['Save', 'Rates'],
  },
  {
    name: 'kites',
    title: 'Kite Run',
    type: 'game',
    level: 'unknown',
    text: 'Cut the other strings.',
    pages: ['Play', 'Workshop'],
  },
  {
    name: 'almanac',
    title: 'Field Almanac',
    type: 'dapp',
    level: 'community',
    text: 'Sun, moon and prices for each day of the year.',
    pages: ['Spring', 'Summer', 'Autumn', 'Winter'],
    length: 365,
  },
  {
    name: 'test',
    title: 'Test dApp',
    type: 'dapp',
    level: 'community',
    text: 'A button for almost everything that a wallet can be asked.',
    pages: [],
  },
  {
    name: 'plain',
    title: 'Plain Ledger',
    type: 'dapp',
    level: 'unknown',
    text: 'Numbers only, not even an icon.',
    pages: ['Accounts'],
    icon: '',
  },
  {
    name: 'pier',
    title: 'Harbour Pier',
    type: 'dapp',
    level: 'unknown',
    text: 'Has moved to Harbour Savings.',
    pages: [],
    movedTo: 'harbour',
  },
  {
    name: 'society',
    title: 'Society for the Keeping of Names That Are Longer Than Any Screen',
    type: 'dapp',
    level: 'unknown',
    text: 'The longest has a thousand letters.',
    pages: ['Members'],
    pageTitle: `${'Long '.repeat(199)}title`,
  },
  {
    // With the Cyrillic "а" in both names.
    name: domainToASCII('g\u0430rden'),
    title: 'G\u0430rden Exchange',
    type: 'dapp',
    level: 'unknown',
    text: 'Looks like another site, down to its icon.',
    pages: ['Swap'],
    icon: 'garden',
  },
];

/** The URL of a site. `origin` is that of the sandbox or of another site. */
export function toSiteUrl(origin: string, name: string): string {
  const url = new URL(origin);
  url.hostname = `${name}.localhost`;
  return url.href;
}

export const toPagePath = (page: string) => `/${page.toLowerCase().replaceAll(' ', '-')}`;

export const isNamed = (title: string, text: string) =>
  title.toLowerCase().includes(text.trim().toLowerCase());
