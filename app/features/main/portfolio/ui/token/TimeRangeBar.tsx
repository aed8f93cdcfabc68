/*
 * Draws one radio button per time range and reports the user's choice through `onChange`. It holds
 * no state: the parent passes the selected range back in as `timeRange`.
 */
import { StyledPressable, Text, View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';

/**
 * The keys go to `onChange`, and the values are the button labels, shown in the order written
 * here.
 */
const RANGES = { '1h': '1H', '24h': '1D', '7d': '1W', '30d': '1M', '60d': '2M' } as const;

export type TimeRange = keyof typeof RANGES;

interface TimeRangeBarProps {
  timeRange: TimeRange;
  onChange: (timeRange: TimeRange) => void;
}

/** Chooses how far back a price chart goes. */
export const TimeRangeBar = ({ timeRange, onChange }: TimeRangeBarProps) => (
  <View role="radiogroup" aria-label="Time range" flexDirection="row" height={48} p="4">
    {(Object.keys(RANGES) as TimeRange[]).map(range => {
      const isSelected = range === timeRange;
      // Choosing the selected range again does nothing, whether by press or by key.
      const choose = () => !isSelected && onChange(range);
      return (
        <StyledPressable
          key={range}
          role="radio"
          aria-checked={isSelected}
          flex={1}
          alignItems="center"
          justifyContent="center"
          borderRadius="8"
          backgroundColor={isSelected ? 'surface-plain-pressing' : 'transparent'}
          onPress={choose}
          {...pressBySpace(choose)}
        >
          <Text
            variant="body-s"
            color={isSelected ? 'text-default' : 'text-on-subdued'}
            fontVariant={['tabular-nums']}
          >
            {RANGES[range]}
          </Text>
        </StyledPressable>
      );
    })}
  </View>
);
