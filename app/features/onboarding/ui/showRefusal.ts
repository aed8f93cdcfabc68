import { commonLabel } from 'app/design-system/labels/appLabels';

/** Shows why a wallet wasn't added. `reason` is an error, or already a text for the user. */
export function showRefusal(reason: unknown, fallback = commonLabel.errorMessage): void {
  const message = reason instanceof Error ? reason.message : reason;
  const content = typeof message === 'string' && message ? message : fallback;
  Toast.arise({ content, intent: 'danger' });
}
