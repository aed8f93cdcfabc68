/*
 * Building blocks for the detail rows of collections and NFTs. `InfoRow` lays out an icon and a
 * label on the left and a value on the right, and the other components supply values for it or
 * wrap it. `ContractRow` combines it with `CopyableText`, which shows a short text but copies the
 * full one.
 */
import { truncateAddress } from 'app/chains/rules/formatAddress';
import { ChainBadge } from 'app/chains/ui/ChainBadge';
import { useChainConfigByChainId } from 'app/chains/ui/useChainConfigs';
import { copyText } from 'app/core/toast/copyText';
import { Text, View } from 'app/design-system';
import { Copy } from 'app/design-system/icons/Copy';
import type { IconProps } from 'app/design-system/icons/IconProps';
import { Newspaper } from 'app/design-system/icons/Newspaper';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import type { ComponentType, ReactNode } from 'react';

/**
 * The standard's name as users know it, with the hyphen that the type's values lack.
 */
export const nameStandard = (standard: 'erc721' | 'erc1155'): string =>
  standard === 'erc1155' ? 'ERC-1155' : 'ERC-721';

interface InfoRowProps {
  icon: ComponentType<IconProps>;
  label: string;
  /**
   * A plain string is wrapped in a small `Text`. Anything else is rendered as it is and must bring
   * its own text style.
   */
  children: ReactNode;
}

/** A row with one detail of a collection or an NFT. */
export const InfoRow = ({ icon: Icon, label, children }: InfoRowProps) => (
  <View
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    gap="8"
    mt="8"
    // The touch area of a pressable value extends beyond its row. Without this, the next row would cover it.
    zIndex={typeof children === 'string' ? 0 : 1}
  >
    <View flexDirection="row" alignItems="center" gap="14" flexShrink={0}>
      <Icon size={16} color="icon-subdued" />
      <Text variant="body-s-strong" color="text-subdued">
        {label}
      </Text>
    </View>
    {typeof children === 'string' ? <Text variant="body-s">{children}</Text> : children}
  </View>
);

/** The address of a contract. A tap copies it. */
export const ContractRow = ({ label, address }: { label: string; address: string }) => (
  <InfoRow icon={Newspaper} label={label}>
    <CopyableText label="Copy contract address" text={address} toast={commonLabel.copiedAddress}>
      {truncateAddress(address)}
    </CopyableText>
  </InfoRow>
);

/**
 * Renders nothing when there is no configuration for the chain. A long name shrinks to one line,
 * so that it doesn't push the badge out of the row.
 */
export function NetworkName({ chainId }: { chainId: number }) {
  const config = useChainConfigByChainId(chainId);
  if (!config) return null;
  return (
    <View flexDirection="row" alignItems="center" gap="4" flexShrink={1}>
      <ChainBadge chainConfig={config} size={20} />
      <Text variant="body-s" flexShrink={1} numberOfLines={1}>
        {config.displayName}
      </Text>
    </View>
  );
}

/**
 * `text` is what gets copied, and `children` is what is seen. Passing the shortened form as `text`
 * would put an incomplete address on the clipboard.
 */
interface CopyableTextProps {
  label: string;
  text: string;
  /** The toast after copying. */
  toast: string;
  /** The text, shortened. */
  children: string;
}

/**
 * The accessibility label joins `label` with the full text, so a screen reader isn't limited to
 * the shortened form on the screen.
 */
export const CopyableText = ({ label, text, toast, children }: CopyableTextProps) => (
  <StyledTouchableOpacity
    flexDirection="row"
    alignItems="center"
    gap="4"
    accessibilityLabel={`${label} ${text}`}
    onPress={() => copyText(text, { content: toast })}
  >
    <Text variant="body-s" fontVariant={['lining-nums', 'tabular-nums']}>
      {children}
    </Text>
    <Copy size={20} color="icon-subdued" />
  </StyledTouchableOpacity>
);
