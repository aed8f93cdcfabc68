import { commonLabel } from 'app/design-system/labels/appLabels';

/** Says why a wallet wasn't added: what it was rejected with is a text for the person, or an error. */
export function showRefusal(reason: unknown, fallback = commonLabel.errorMessage): void {
  const message = reason instanceof Error ? reason.message : reason;
  const content = typeof message === 'string' && message ? message : fallback;
  Toast.arise({ content, intent: 'danger' });
}
