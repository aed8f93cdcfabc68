import { bannerStyles } from './bannerStyles';

interface Banner {
  title?: string;
  body?: string;
  imageUrl?: string;
  onPress: () => void;
}

const SHOWN_MS = 8_000;

function addStack(): HTMLElement {
  const style = document.createElement('style');
  style.textContent = bannerStyles;
  const stack = document.createElement('div');
  stack.id = 'system-banners';
  stack.setAttribute('role', 'status');
  stack.setAttribute('aria-label', 'Notifications');
  document.head.append(style);
  document.body.append(stack);
  return stack;
}

/** Shows a notification over the page for some seconds, like a phone. Does nothing where there is no page. */
export function showBanner({ title = '', body = '', imageUrl, onPress }: Banner): void {
  if (typeof document === 'undefined') return;
  const banner = document.createElement('button');
  banner.type = 'button';
  const texts = document.createElement('span');
  for (const text of [title, body].filter(Boolean)) {
    const line = document.createElement('span');
    line.textContent = text;
    texts.append(line);
  }
  banner.append(texts);
  if (imageUrl) {
    const image = document.createElement('img');
    image.alt = '';
    image.onerror = () => image.remove();
    image.src = imageUrl;
    banner.append(image);
  }
  const timer = setTimeout(() => banner.remove(), SHOWN_MS);
  banner.addEventListener('click', () => {
    clearTimeout(timer);
    banner.remove();
    onPress();
  });
  const stack = document.getElementById('system-banners') ?? addStack();
  stack.prepend(banner);
}
