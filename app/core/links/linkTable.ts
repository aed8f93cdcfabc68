import type { PathConfigMap } from '@react-navigation/native';
import type { RootParams, RouteName } from 'app/core/navigation/routes';
import { z } from 'zod';

const PAGE_SCHEMES = /^https?$/;

const $text = z.string().min(1).max(128);
const $chainId = z
  .string()
  .regex(/^\d{1,15}$/)
  .transform(Number);
const $item = z.object({ id: $text });

/** The path of each route that a link may open. "Home" lies below all of them. */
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

/** The parameters that links give to routes. No other ever comes from a link or gets into one. */
export const linkParameters: Partial<Record<RouteName, z.ZodObject>> = {
  Browser: z.object({ url: z.url({ protocol: PAGE_SCHEMES }).optional() }),
  NotificationDetails: $item,
  QuestDetails: $item,
  DiscoveryProductDetails: $item,
  DiscoveryWidgetDetails: $item,
  Dex: z.object({
    chainIdIn: $chainId.optional(),
    tokenInAddress: $text.optional(),
    chainIdOut: $chainId.optional(),
    tokenOutAddress: $text.optional(),
  }),
};
