import { IPFS_GATEWAY_URL } from 'app/core/config/buildConfig';

/** Browsers and phones read IPFS through a web server. Some write the scheme twice. */
export const toGatewayUrl = (url: string): string =>
  url.replace(/^ipfs:\/\/(ipfs\/)?/, `${IPFS_GATEWAY_URL}/ipfs/`);

const PICTURE = /^(https?:\/\/|data:(image|video)\/)/i;

/** Contracts write drawings as text. Android reads every such address as base64, and in browsers "#" ends it. */
function encodeDrawing(url: string): string {
  const [, coding = '', written] = /^data:image\/svg\+xml([^,]*),(.*)$/is.exec(url) ?? [];
  if (written === undefined || /;base64$/i.test(coding)) return url;
  const bytes = new TextEncoder().encode(unescapeText(written));
  return `data:image/svg+xml;base64,${btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))}`;
}

/** As browsers read it: a "%" of its own stays, such as in "width: 100%". */
const unescapeText = (text: string): string =>
  text.replace(/(%[\da-f]{2})+/gi, escaped => {
    try {
      return decodeURIComponent(escaped);
    } catch {
      return escaped;
    }
  });

/** The address of a picture or a film, and an empty text for what is none. */
export function toPictureUrl(url: string | undefined): string {
  const reachable = encodeDrawing(toGatewayUrl(url?.trim() ?? ''));
  return PICTURE.test(reachable) && URL.canParse(reachable) ? reachable : '';
}
