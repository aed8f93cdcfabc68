/*
 * Draws progress as a row of bars under a single spoken label. With a `total` of 3 and a
 * `currentStep` of 2, the bars at index 0 and 1 are filled, and the label is "Step 2 of 3".
 */
import { View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';

/**
 * Without `children`, because the bars are the content. The other view props are applied last, so
 * a caller can override the row's own.
 */
type StepProps = Omit<ViewProps, 'children'> & { total: number; currentStep: number };

/** How far one is on a way of a few screens. */
export function Step({ total, currentStep, ...props }: StepProps) {
  return (
    <View
      role="img"
      aria-label={`Step ${currentStep} of ${total}`}
      flexDirection="row"
      gap="2"
      {...props}
    >
      {Array.from({ length: total }, (_, index) => (
        <View
          key={index}
          width={12}
          height={4}
          backgroundColor={index < currentStep ? 'icon-default' : 'surface-neutral-subdued'}
          style={{ borderRadius: 1 }}
        />
      ))}
    </View>
  );
}
