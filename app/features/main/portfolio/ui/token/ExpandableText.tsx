import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { useSorrel } from 'app/design-system/theme/useSorrel';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useState } from 'react';

type ExpandableTextProps = Omit<ViewProps, 'children'> & {
  children: string;
  initialLines?: number;
  variant?: 'body-s' | 'body-m';
};

/** A text that shows its first lines, and the others on demand. */
export function ExpandableText({
  children,
  initialLines = 2,
  variant = 'body-s',
  ...props
}: ExpandableTextProps) {
  const { lineHeight } = useSorrel().textVariants[variant];
  const [totalRows, setTotalRows] = useState<number>();
  const [isExpanded, setExpanded] = useState(false);
  const isLong = totalRows !== undefined && totalRows > initialLines;
  return (
    <View {...props}>
      <Text
        variant={variant}
        numberOfLines={isLong && !isExpanded ? initialLines : undefined}
        onLayout={({ nativeEvent: { layout } }) =>
          // Of the whole text, which is drawn once before it is cut.
          setTotalRows(known => known ?? Math.round(layout.height / lineHeight))
        }
      >
        {children}
      </Text>
      {isLong && (
        <StyledTouchableOpacity
          alignSelf="flex-start"
          mt="4"
          aria-expanded={isExpanded}
          onPress={() => setExpanded(!isExpanded)}
        >
          <Text variant="body-s" color="text-highlight">
            {isExpanded ? appLabels.common.readLess : appLabels.common.readMore}
          </Text>
        </StyledTouchableOpacity>
      )}
    </View>
  );
}
