import { palette } from 'app/design-system/tokens/palette';
import { semanticColors } from 'app/design-system/tokens/semanticColors';

const color = (key: keyof typeof semanticColors) => palette[semanticColors[key]];

export const bannerStyles = `
  #system-banners {
    position: fixed; z-index: 1000; top: max(12px, 50vh - 454px); left: 50%; transform: translateX(-50%);
    display: flex; flex-direction: column; gap: 8px; width: min(398px, 100vw - 16px);
    pointer-events: none;
  }
  #system-banners button {
    display: flex; align-items: center; gap: 12px; width: 100%; padding: 12px 16px;
    border: 1px solid ${color('border-default')}; border-radius: 20px; pointer-events: auto;
    background: ${color('surface-default')}; color: ${color('text-default')};
    box-shadow: 0 8px 24px ${color('background-overlay')};
    font: 14px/20px WorkSans-Regular, sans-serif; text-align: left; cursor: pointer;
    animation: system-banner 250ms ease-out;
  }
  #system-banners button:focus-visible { outline: 2px solid ${color('icon-highlight')}; }
  #system-banners button > span { flex: 1; min-width: 0; }
  #system-banners span span {
    display: -webkit-box; overflow: hidden; -webkit-box-orient: vertical; -webkit-line-clamp: 3;
    overflow-wrap: anywhere; color: ${color('text-subdued')};
  }
  #system-banners span span:first-child {
    color: ${color('text-default')}; font-family: WorkSans-SemiBold, sans-serif;
  }
  #system-banners img { width: 40px; height: 40px; border-radius: 8px; object-fit: cover; }
  @keyframes system-banner { from { opacity: 0; transform: translateY(-100%); } }
  @media (prefers-reduced-motion: reduce) { #system-banners button { animation: none; } }
`;
