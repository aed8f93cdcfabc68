/*
 * Lays out named values as one rounded block, whose container clips the corners and separates the
 * lines by a small gap.
 */
import { Text, View } from 'app/design-system';
import type { ReactNode } from 'react';

/** The lines of a sheet that explains a fee. */
export const SheetLines = (props: { children: ReactNode }) => (
  <View gap="2" borderRadius="16" overflow="hidden" {...props} />
);

/**
 * The values' box may shrink, so a long amount gives way before the name does.
 */
export const SheetLine = ({ name, children }: { name: string; children: ReactNode }) => (
  <View
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    p="16"
    gap="12"
    backgroundColor="surface-subdued"
  >
    <Text color="text-subdued">{name}</Text>
    <View flexDirection="row" gap="4" flexShrink={1}>
      {children}
    </View>
  </View>
);
