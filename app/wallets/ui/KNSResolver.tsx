/*
 * Renders one of three states for a name lookup: nothing, a spinner, or the name with its avatar
 * and shortened address. The caller does the lookup and passes in the progress and the result.
 */
import { formatAddress } from 'app/chains/rules/formatAddress';
import { ReanimatedView, Text, View } from 'app/design-system';
import { MarbleAvatar } from 'app/design-system/avatar/MarbleAvatar';
import { Announced } from 'app/design-system/base/Announced';
import type { ReanimatedViewProps } from 'app/design-system/base/View';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { CircleIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { FadeIn } from 'react-native-reanimated';

type KNSResolverProps = Omit<ReanimatedViewProps, 'children'> & {
  /** As it was typed. */
  name: string;
  address?: string | null;
  /**
   * Takes precedence over `address`: while it is true the spinner shows, even if an address from
   * an earlier lookup is still passed in.
   */
  isLoading?: boolean;
};

/** Shows the address that a typed name stands for, or that it is being looked up. */
export function KNSResolver({ name, address, isLoading = false, ...props }: KNSResolverProps) {
  // A finished lookup without an address renders nothing. Past this line, `address` is a string
  // whenever `isLoading` is false, which the branches below rely on.
  if (!isLoading && typeof address !== 'string') return null;
  // Both states share this container, so going from spinner to result swaps the content without
  // playing the fade again.
  return (
    <ReanimatedView
      entering={FadeIn}
      aria-live="polite"
      height={60}
      flexDirection="row"
      alignItems="center"
      px="16"
      borderRadius="16"
      backgroundColor="surface-default"
      {...props}
    >
      <Announced
        content={isLoading ? undefined : `${name}: ${formatAddress(address)}`}
        knownAs="live"
      />
      {isLoading ? (
        <>
          <CircleIndicator size={20} />
          <Text variant="body-s" color="text-subdued" ml="12">
            {commonLabel.loadingWithDot}
          </Text>
        </>
      ) : (
        <>
          <MarbleAvatar name={(address ?? '').toLowerCase()} size={32} />
          <View flex={1} ml="12">
            <Text variant="body-s" numberOfLines={1}>
              {name}
            </Text>
            <Text variant="body-s" color="text-subdued">
              {formatAddress(address)}
            </Text>
          </View>
        </>
      )}
    </ReanimatedView>
  );
}
