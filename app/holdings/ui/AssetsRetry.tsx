import { Button } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import type { ReactNode } from 'react';

const label = appLabels.holdings;

interface AssetsRetryProps {
  /** Takes precedence over `isEmpty`. */
  isError?: boolean;
  isEmpty?: boolean;
  errorTitle?: string;
  errorMessage?: string;
  /** Shown below the texts of the error. */
  refreshControl?: ReactNode;
  emptyTitle?: string;
  emptyMessage?: string;
  isNft?: boolean;
  /** Adds a button to the empty list. */
  onReceive?: () => void;
}

/** Replaces a list of assets that is empty or failed to load, and says why. */
export function AssetsRetry({
  isError,
  isEmpty,
  errorTitle,
  errorMessage = label.refreshPage,
  refreshControl,
  emptyTitle,
  emptyMessage = label.nothing,
  isNft,
  onReceive,
}: AssetsRetryProps) {
  if (isError) {
    return (
      <ListEmpty isAssets isNft={isNft} mt="40" px="20" title={errorTitle} subtitle={errorMessage}>
        {refreshControl}
      </ListEmpty>
    );
  }
  if (!isEmpty) return null;
  return (
    <ListEmpty isAssets isNft={isNft} mt="40" px="20" title={emptyTitle} subtitle={emptyMessage}>
      {onReceive && (
        <Button variant="subtle" size="xsmall" mt="20" onPress={onReceive}>
          {label.receive}
        </Button>
      )}
    </ListEmpty>
  );
}
