/** Where a picture doesn't say how large it is. */
const SIDE = 128;
/** A picture of 4096 by 4096: a larger one would take the phone's memory. */
const MOST_PIXELS = 16_777_216;
/** Of a larger picture about so many pixels speak for all: noise has as many colours as pixels. */
const COUNTED_PIXELS = 1_048_576;

/**
 * A page that finds the three colours of which a picture has most, the most frequent first. It counts by
 * the pixels' opacity, too. The script is a text since the phones' engine keeps no source of its functions.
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
  // One number for the four bytes of a pixel. 0 is one that can't be seen.
  const counts = new Map();
  const pixels = new Uint32Array(context.getImageData(0, 0, width, height).data.buffer);
  // An odd step doesn't keep to the same columns.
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

// decode() may never settle in a page that isn't drawn.
if (picture.complete && picture.naturalWidth) findColors();
else picture.onload = findColors;
picture.onerror = () => tell({ error: 'The picture could not be read' });
</script>`;
