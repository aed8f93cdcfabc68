import { device } from 'app/platform/device';

const SVG = /^(data:image\/svg|[^?#]*\.svg([?#]|$))/i;

/** The URL of a site's or dApp's icon. Up to iOS 17, empty for an SVG: some SVGs crash the app there. */
export const toSafeIcon = (url: string): string =>
  device.isIOS && Number.parseInt(device.osVersion, 10) < 18 && SVG.test(url) ? '' : url;
