import { skipToken } from '@reduxjs/toolkit/query/react';
import { useGetNameQuery } from 'app/chains/kns/knsApi';
import { formatAddress } from 'app/chains/rules/formatAddress';
import { useRetry } from 'app/core/api/useRetry';
import { useAppSelector } from 'app/core/store/hooks';
import { Text, View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { Shimmer } from 'app/design-system/shimmer/Shimmer';
import { memo, type ReactNode, useLayoutEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { selectNameByAddress } from '../state/selectWallets';

interface ResolvedName {
  name: string;
  /** What is rendered if there is no `children` function. Empty if there is no name. */
  resolverText: ReactNode;
  isLoading: boolean;
}

type NameResolverTextProps = Omit<TextProps, 'children'> & {
  address: string;
  /**
   * Shown if the name service has no name for the address. It replaces the user's own name for the address, even if
   * `fallbackName` is empty.
   */
  fallbackName?: string;
  /** Fetches the name again on each mount and for each new address. */
  refetchOnMountOrArgChange?: boolean;
  /** Shown after a name from the name service. A long name shrinks to leave room for it. */
  suffix?: string;
  /** Puts the wallet's name before the account's. */
  includeWalletName?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  shouldFallbackToAddress?: boolean;
  fallbackAddressOptions?: Parameters<typeof formatAddress>[1];
  /** Called with whether the name service has a name for the address. */
  handleSetIsKNSName?: (isKnsName: boolean) => void;
  children?: (resolved: ResolvedName) => ReactNode;
};

const PLACEHOLDER = { width: 100, height: 14 };

/** The name of an address: from the name service, or else the user's own name for it. */
export const NameResolverText = memo(function NameResolverText({
  address,
  fallbackName,
  refetchOnMountOrArgChange = false,
  suffix,
  includeWalletName = false,
  containerStyle,
  shouldFallbackToAddress = false,
  fallbackAddressOptions,
  handleSetIsKNSName,
  children,
  ...textProps
}: NameResolverTextProps) {
  const query = useGetNameQuery(address || skipToken, {
    refetchOnMountOrArgChange,
    refetchOnReconnect: true,
  });
  useRetry(query);
  // Not `data`: when `address` changes, it still has the name of the previous address.
  const knsName = query.currentData;
  // While a known name is fetched again, it stays visible.
  const isLoading = query.isFetching && knsName === undefined && !query.error;
  const isKnsName = Boolean(knsName);
  // Called before the name is painted: otherwise, what depends on the result would flicker.
  useLayoutEffect(() => handleSetIsKNSName?.(isKnsName), [handleSetIsKNSName, isKnsName]);

  const ownName = useAppSelector(state => selectNameByAddress(state, address, includeWalletName));
  const shortAddress = shouldFallbackToAddress && formatAddress(address, fallbackAddressOptions);
  const name = knsName || (fallbackName ?? (ownName || shortAddress || ''));

  if (isLoading && !children) {
    return (
      <Text {...textProps}>
        <Shimmer initialLayout={PLACEHOLDER} />
      </Text>
    );
  }
  const resolverText =
    suffix && isKnsName ? (
      <View flexDirection="row" alignItems="center" style={containerStyle}>
        <View flexShrink={1}>
          <Text {...textProps}>{name}</Text>
        </View>
        <Text {...textProps}>{suffix}</Text>
      </View>
    ) : (
      name && (
        <Text {...textProps} style={[textProps.style, containerStyle]}>
          {name}
        </Text>
      )
    );
  return children ? children({ name, resolverText, isLoading }) : resolverText;
});
