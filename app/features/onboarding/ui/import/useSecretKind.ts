import { useEffect, useState } from 'react';
import { identifySecret, type SecretKind } from '../../rules/importedSecret';

/** What a normalised text is; nothing while that isn't known yet. */
export function useSecretKind(secret: string): SecretKind | undefined {
  const [known, setKnown] = useState<{ secret: string; kind: SecretKind }>();
  useEffect(() => {
    let isCurrent = true;
    void identifySecret(secret).then(kind => isCurrent && kind && setKnown({ secret, kind }));
    return () => {
      isCurrent = false;
    };
  }, [secret]);
  // What is known of the text before says nothing about this one.
  return known?.secret === secret ? known.kind : undefined;
}
