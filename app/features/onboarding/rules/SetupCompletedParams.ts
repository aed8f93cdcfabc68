import appLabels from 'app/design-system/labels/appLabels';

const { created, signedIn, imported } = appLabels.setupCompleted;

/** How the wallet came to the device that the completion screen celebrates. */
export type SetupCompletedType =
  'createSeed' | 'createMpc' | 'importMpc' | 'importSeed' | 'importPrivateKey';

/** What "SetupCompleted" is opened with. */
export interface SetupCompletedParams {
  type: SetupCompletedType;
  /** For "createMpc": the password as typed, which the person may still save. */
  recoveryPassword?: string;
  addresses?: string[];
}

/** What that screen says of the new wallet. */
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
