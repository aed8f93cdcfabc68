import { commonLabel } from 'app/design-system/labels/appLabels';

/** Shows why a wallet wasn't added. Shows `reason` only if it is a text: an error's message isn't for users. */
export function showRefusal(reason: unknown, fallback = commonLabel.errorMessage): void {
  const content = typeof reason === 'string' && reason ? reason : fallback;
  Toast.arise({ content, intent: 'danger' });
}
