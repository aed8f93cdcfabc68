import appLabels from 'app/design-system/labels/appLabels';

const { created, signedIn, imported } = appLabels.setupCompleted;

/** How the wallet that was just added came to the device. */
export type SetupCompletedType =
  'createSeed' | 'createMpc' | 'importMpc' | 'importSeed' | 'importPrivateKey';

export interface SetupCompletedParams {
  type: SetupCompletedType;
  /** For "createMpc": the new recovery password, which the user can copy or save. */
  recoveryPassword?: string;
  addresses?: string[];
}

/** The title and description of the completion screen. */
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
    default:
      return {
        title: imported.title,
        description: addresses?.length === 1 ? imported.one : imported.many,
      };
  }
}
