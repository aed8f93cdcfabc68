/*
 * Draws the two cards that go with a payment code: what is requested, and which account receives
 * it. Both share the frame `Card`. `RequestCard` doesn't decide on its own that a request is over:
 * its countdown reports the end through `onExpire`, and the parent answers with `isExpired`.
 * Removing a request bypasses the parent and resets the receive slice directly.
 */
import { PrettyAmount } from 'app/amounts/PrettyAmount';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { X } from 'app/design-system/icons/X';
import appLabels from 'app/design-system/labels/appLabels';
import { TokenBadge } from 'app/holdings/ui/TokenBadge';
import { reset } from 'app/transactions/receiveSlice';
import { NameResolverText } from 'app/wallets/ui/NameResolverText';
import { useCurrentAccount } from 'app/wallets/ui/useWallets';
import type { ReactNode } from 'react';
import { CopyButton } from './CopyButton';
import { DurationCounter } from './DurationCounter';
import type { ReceiveRequest } from './useReceiveCode';

const label = appLabels.myQr;

interface RequestCardProps {
  request: ReceiveRequest;
  /**
   * Held by the parent. Once it is true, the countdown is replaced by the warning, so it no longer
   * runs.
   */
  isExpired: boolean;
  onExpire: () => void;
}

/** Shows the requested amount, and when the request expires. */
export function RequestCard({ request, isExpired, onExpire }: RequestCardProps) {
  const { asset, amount, chainId, expiry } = request;
  const dispatch = useAppDispatch();
  // The config can be missing, in which case the network line shows the fallback text.
  const chainConfig = useChainConfigByChainId(chainId, true);
  return (
    <Card>
      <View flex={1} gap="4">
        <View flexDirection="row" alignItems="center" gap="8">
          <TokenBadge source={asset.logoUrl} size={20} />
          {/* With all decimals: it must match the amount in the code. */}
          <PrettyAmount
            nonExponential
            suffix={asset.symbol}
            variant="body-m-strong"
            numberOfLines={undefined}
            flexShrink={1}
          >
            {amount}
          </PrettyAmount>
        </View>
        <Text variant="body-s" color="text-subdued">
          {`${label.network}: ${chainConfig?.displayName ?? FallbackString}`}
        </Text>
        {isExpired ? (
          <Text variant="body-s" color="text-warning">
            {label.expired}
          </Text>
        ) : (
          <DurationCounter
            variant="body-s"
            color="text-subdued"
            end={expiry}
            prefix={`${label.expiresIn}: `}
            onFinished={onExpire}
          />
        )}
      </View>
      <Button
        $iconOnly={{ size: 36 }}
        accessibilityLabel={label.remove}
        onPress={() => dispatch(reset())}
      >
        <X size={16} />
      </Button>
    </Card>
  );
}

/**
 * The emphasised ends are what people compare. Of an address with 42 characters, the first 7 ("0x"
 * and five digits) and the last 6 are strong, and the 29 between them are subdued.
 */
const HEAD = 7;
const TAIL = 6;

/** The account that gets the payment. */
export function AddressCard({ address }: { address: string }) {
  // The nickname belongs to the current account, whatever `address` says, so callers must pass the
  // address of that account.
  const account = useCurrentAccount();
  // The avatar gets the address in lower case, so that its checksum capitals don't change the
  // picture. The label lets a screen reader read one address instead of three fragments.
  return (
    <Card>
      <View flex={1} gap="4">
        <View flexDirection="row" alignItems="center" gap="8">
          <MarbleAvatar name={address.toLowerCase()} size={20} />
          <NameResolverText
            address={address}
            fallbackName={account?.nickname ?? ''}
            variant="body-m-strong"
            numberOfLines={1}
          />
        </View>
        <Text variant="body-s" aria-label={address}>
          <Text variant="body-s-strong">{address.slice(0, HEAD)}</Text>
          <Text variant="body-s" color="text-subdued">
            {address.slice(HEAD, -TAIL)}
          </Text>
          <Text variant="body-s-strong">{address.slice(-TAIL)}</Text>
        </Text>
      </View>
      <CopyButton text={address} />
    </Card>
  );
}

/**
 * Both cards use this constant above its declaration. That works because they read it when they
 * render, after the module has loaded.
 */
const Card = ({ children }: { children: ReactNode }) => (
  <View
    alignSelf="stretch"
    flexDirection="row"
    alignItems="center"
    gap="12"
    p="12"
    borderRadius="12"
    backgroundColor="surface-subdued"
  >
    {children}
  </View>
);
