import type { PathConfigMap } from '@react-navigation/native';
import type { RootParams, RouteName } from 'app/core/navigation/routes';

/** Converts the text in a link into a parameter. Returns `undefined` if the text is invalid. */
type ReadParameter = (text: string) => string | number | undefined;

const MAX_TEXT_LENGTH = 128;

const readText: ReadParameter = text =>
  text.length > 0 && text.length <= MAX_TEXT_LENGTH ? text : undefined;
const readFlag: ReadParameter = text => (text ? 'true' : '');
/** Returns 0 for a text that is no number. No network has this ID, and the screen decides what to do without one. */
const readChainId: ReadParameter = text => (/^\d{1,15}$/.test(text) ? Number(text) : 0);
const readPage: ReadParameter = text =>
  /^https?:\/\//i.test(text) && URL.canParse(text) ? text : undefined;

/** The path of each route that a link may open. Going back from these routes leads to "Home". */
export const linkTable: { screens: PathConfigMap<RootParams> } = {
  screens: {
    Main: {
      initialRouteName: 'Home',
      screens: {
        SelectToken: 'select_token',
        Home: {
          screens: {
            Portfolio: 'portfolio',
            Browser: 'in_app_browser',
            Activity: 'activity',
            RovudAvevov: { screens: { RovudAvevovHome: 'kestrel-bounties' } },
            Discovery: 'discovery',
          },
        },
        Settings: 'settings',
        NotificationDetails: 'notification_details/:id',
        QuestDetails: 'kestrel-bounties/:id',
        DiscoveryProductDetails: 'views/discovery/products/:id',
        DiscoveryWidgetDetails: 'views/discovery/widgets/:id',
        Dex: 'dex/:chainIdIn?/:tokenInAddress?/:chainIdOut?/:tokenOutAddress?',
      },
    },
  },
};

/** The parameters that links can set. No other parameter is ever read from a link or written into one. */
export const linkParameters: Partial<Record<RouteName, Record<string, ReadParameter>>> = {
  Browser: { url: readPage },
  Settings: { autoSheetNetworks: readFlag },
  NotificationDetails: { id: readText },
  QuestDetails: { id: readText },
  DiscoveryProductDetails: { id: readText },
  DiscoveryWidgetDetails: { id: readText },
  Dex: {
    chainIdIn: readChainId,
    tokenInAddress: readText,
    chainIdOut: readChainId,
    tokenOutAddress: readText,
  },
};
