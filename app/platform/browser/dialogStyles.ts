import { palette } from 'app/design-system/tokens/palette';
import { interactionColors, semanticColors } from 'app/design-system/tokens/semanticColors';

const keys = { ...semanticColors, ...interactionColors };
const color = (key: keyof typeof keys) => palette[keys[key]];

const look = (name: string, kind: 'primary' | 'secondary' | 'critical', text: string) => `
  .system-dialog .${name} { background: ${color(`surface-${kind}-default`)}; color: ${text}; }
  .system-dialog .${name}:hover { background: ${color(`surface-${kind}-hover`)}; }
  .system-dialog .${name}:active { background: ${color(`surface-${kind}-pressing`)}; }`;

export const dialogStyles = `
  .system-dialog {
    box-sizing: border-box; width: min(320px, 100vw - 32px); max-height: calc(100dvh - 64px);
    margin: auto; padding: 0; overflow: auto; overscroll-behavior: contain;
    border: 1px solid ${color('border-default')}; border-radius: 20px;
    background: ${color('surface-default')}; color: ${color('text-default')};
    font: 14px/20px WorkSans-Regular, sans-serif;
  }
  .system-dialog::backdrop { background: ${color('background-overlay')}; }
  .system-dialog .content { padding: 24px; }
  .system-dialog h2 { margin: 0; font: 18px/26px WorkSans-SemiBold, sans-serif; }
  .system-dialog p { margin: 8px 0 0; white-space: pre-line; color: ${color('text-subdued')}; }
  .system-dialog .buttons { display: flex; flex-wrap: wrap; gap: 8px; margin-top: 24px; }
  .system-dialog button {
    flex: 1 1 auto; min-width: calc(50% - 4px); min-height: 44px; padding: 0 8px; border: 0;
    border-radius: 12px; font: 15px/20px WorkSans-Medium, sans-serif; cursor: pointer;
  }
  .system-dialog button:focus-visible {
    outline: 2px solid ${color('icon-highlight')}; outline-offset: 2px;
  }
  ${look('primary', 'primary', color('text-on-primary'))}
  ${look('secondary', 'secondary', color('text-on-secondary'))}
  ${look('critical', 'critical', color('text-on-critical'))}
  .system-dialog .quiet {
    flex-basis: 100%; background: none; color: ${color('text-subdued')};
    font: 13px/18px WorkSans-Regular, sans-serif;
  }
  .system-dialog.page[open] {
    display: flex; flex-direction: column; width: min(390px, 100vw); height: min(780px, 100dvh - 64px);
    max-width: none; max-height: none; margin-bottom: 0; border-radius: 20px 20px 0 0;
  }
  .system-dialog .bar { display: flex; align-items: center; gap: 12px; padding: 8px 8px 8px 20px; }
  .system-dialog .bar span { flex: 1; overflow: hidden; text-overflow: ellipsis; white-space: nowrap; }
  .system-dialog .bar button { flex: none; min-width: 72px; }
  .system-dialog iframe { flex: 1; width: 100%; border: 0; background: white; }
`;
