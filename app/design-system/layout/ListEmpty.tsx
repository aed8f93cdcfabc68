/*
 * Draws a centred placeholder from top to bottom: emoji, title, subtitle, then the children. Each
 * part is optional, and `ListFailure` passes its retry button as a child.
 */
import { Text } from '../base/Text';
import { View, type ViewProps } from '../base/View';

export type ListEmptyProps = ViewProps & {
  /**
   * Left out only if `undefined`: an empty string still takes up its margin.
   */
  title?: string;
  subtitle?: string;
  /** Shows an emoji above the texts. */
  isAssets?: boolean;
  isNft?: boolean;
  /**
   * Needs both `isAssets` and `isNft`; `isNft` alone shows no emoji.
   */
  emptyEmoji?: string;
  /**
   * Shown if `isAssets` is set without `isNft`.
   */
  errorEmoji?: string;
};

/** Shown in place of a list that has no items. */
export function ListEmpty({
  title,
  subtitle,
  isAssets = false,
  isNft = false,
  emptyEmoji = '🖼️',
  errorEmoji = '💰',
  children,
  ...props
}: ListEmptyProps) {
  return (
    <View alignItems="center" {...props}>
      {isAssets && (
        <Text variant="h4-strong" textAlign="center" aria-hidden>
          {isNft ? emptyEmoji : errorEmoji}
        </Text>
      )}
      <View height={4} />
      {title !== undefined && (
        <Text variant="body-s" mt="8">
          {title}
        </Text>
      )}
      {subtitle !== undefined && (
        <Text
          variant="body-s"
          color="text-subdued"
          textAlign="center"
          fontVariant={['tabular-nums']}
          mt="8"
        >
          {subtitle}
        </Text>
      )}
      {children}
    </View>
  );
}
