import { IPFS_GATEWAY_URL } from 'app/core/config/buildConfig';

/** Turns "ipfs://bafy…" into the URL of an HTTP gateway. Some collections write "ipfs://ipfs/bafy…". */
export const toGatewayUrl = (url: string): string =>
  url.replace(/^ipfs:\/\/(ipfs\/)?/, `${IPFS_GATEWAY_URL}/ipfs/`);

const PICTURE = /^(https?:\/\/|data:(image|video)\/)/i;

/** Re-encodes an SVG data URL as base64. Android reads every data URL as base64, and in browsers a "#" ends the URL. */
function encodeDrawing(url: string): string {
  const [, coding = '', written] = /^data:image\/svg\+xml([^,]*),(.*)$/is.exec(url) ?? [];
  if (written === undefined || /;base64$/i.test(coding)) return url;
  const bytes = new TextEncoder().encode(unescapeText(written));
  return `data:image/svg+xml;base64,${btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))}`;
}

/** Decodes text as browsers do: a "%" that escapes nothing stays, such as in "width: 100%". */
const unescapeText = (text: string): string =>
  text.replace(/(%[\da-f]{2})+/gi, escaped => {
    try {
      return decodeURIComponent(escaped);
    } catch {
      return escaped;
    }
  });

/** The URL of an image or a video. Empty if `url` is neither. */
export function toPictureUrl(url: string | undefined): string {
  const reachable = encodeDrawing(toGatewayUrl(url?.trim() ?? ''));
  return PICTURE.test(reachable) && URL.canParse(reachable) ? reachable : '';
}
