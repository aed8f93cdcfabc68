import { IPFS_GATEWAY_URL } from 'app/core/config/buildConfig';

/** Browsers and phones read IPFS through a web server. Some write the scheme twice. */
export const toGatewayUrl = (url: string): string =>
  url.replace(/^ipfs:\/\/(ipfs\/)?/, `${IPFS_GATEWAY_URL}/ipfs/`);

const PICTURE = /^(https?:\/\/|data:(image|video)\/)/i;

/** The address of a picture or a film, and an empty text for what is none. */
export function toPictureUrl(url: string | undefined): string {
  const reachable = toGatewayUrl(url?.trim() ?? '');
  return PICTURE.test(reachable) && URL.canParse(reachable) ? reachable : '';
}
