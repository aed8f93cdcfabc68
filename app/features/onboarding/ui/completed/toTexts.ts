/*
 * Picks the title and description of the completion screen by the way in which the wallet was set
 * up.
 */
import appLabels from 'app/design-system/labels/appLabels';
import type { SetupCompletedParams } from '../../rules/SetupCompletedParams';

const { created, signedIn, imported } = appLabels.setupCompleted;

/** What the completion screen says of the new wallet. */
export function toTexts({ type, addresses }: SetupCompletedParams): {
  title: string;
  description: string;
} {
  switch (type) {
    case 'createSeed':
    case 'createMpc':
      return created;
    case 'importMpc':
      return signedIn;
    // Takes the remaining types. Exactly one address gives the singular text; several, none or a
    // missing list give the plural.
    default:
      return {
        title: imported.title,
        description: addresses?.length === 1 ? imported.one : imported.many,
      };
  }
}
