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
