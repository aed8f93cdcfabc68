/** The width and height of an image that doesn't specify them. */
const SIDE = 128;
/** 4096 × 4096. A larger image could exhaust the phone's memory. */
const MOST_PIXELS = 16_777_216;
/** In a larger image, only about this many pixels are counted. A noisy image has almost as many colours as pixels. */
const COUNTED_PIXELS = 1_048_576;

/**
 * An HTML page that finds an image's three most frequent colours, the most frequent first. Pixels that differ only in
 * opacity count as different colours. The script is text, because the JavaScript engine on phones doesn't keep the
 * source of functions.
 */
export const canvas2Html = (pictureUrl: string): string => `
<img id="picture" src="${encodeURI(pictureUrl)}">
<script>
const picture = document.getElementById('picture');

function countPixels() {
  const canvas = document.createElement('canvas');
  const width = canvas.width = picture.naturalWidth || ${SIDE};
  const height = canvas.height = picture.naturalHeight || ${SIDE};
  if (width * height > ${MOST_PIXELS}) {
    throw 'Image too large for processing: ' + width + 'x' + height + ' exceeds ${MOST_PIXELS} pixels';
  }
  const context = canvas.getContext('2d', { willReadFrequently: true });
  context.drawImage(picture, 0, 0, width, height);
  // Each number holds the four bytes of a pixel. 0 is a transparent pixel.
  const counts = new Map();
  const pixels = new Uint32Array(context.getImageData(0, 0, width, height).data.buffer);
  // An even step could count the same columns in each row.
  const step = Math.ceil(pixels.length / ${COUNTED_PIXELS}) | 1;
  for (let index = 0; index < pixels.length; index += step) {
    const pixel = pixels[index];
    if (pixel !== 0) counts.set(pixel, (counts.get(pixel) || 0) + 1);
  }
  return counts;
}

const toBytes = pixel => [pixel & 255, (pixel >> 8) & 255, (pixel >> 16) & 255, pixel >>> 24];
const toHex = byte => byte.toString(16).padStart(2, '0');

function takeMostFrequent(counts) {
  let most;
  let highest = 0;
  for (const [pixel, count] of counts) {
    const isFirstOfEquals = count === highest && toBytes(pixel).join() < toBytes(most).join();
    if (count > highest || isFirstOfEquals) [most, highest] = [pixel, count];
  }
  counts.delete(most);
  return '#' + toBytes(most).slice(0, 3).map(toHex).join('');
}

const tell = found => answer(JSON.stringify({ message: 'dominant-color-snapshot', ...found }));
function findColors() {
  try {
    const counts = countPixels();
    const payload = [];
    while (payload.length < 3 && counts.size > 0) payload.push(takeMostFrequent(counts));
    tell({ payload });
  } catch (error) {
    tell({ error: String(error) });
  }
}

// decode() may never settle in a page that isn't rendered.
if (picture.complete && picture.naturalWidth) findColors();
else picture.onload = findColors;
picture.onerror = () => tell({ error: 'The picture could not be read' });
</script>`;
