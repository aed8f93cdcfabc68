import { Button, View } from 'app/design-system';
import { BEHIND_SWITCH, Toggle } from 'app/design-system/choice/Toggle';
import { ArrowClockwise } from 'app/design-system/icons/ArrowClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { CircleIndicator, LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import type { ComponentProps } from 'react';

type SwitchRowProps = Pick<ComponentProps<typeof OptionItem>, 'icon' | 'label' | 'subtitle'> & {
  /** The switch's name for screen readers. */
  name: string;
  /** `undefined` while it loads. */
  isOn?: boolean;
  /** A change is being saved. */
  isBusy?: boolean;
  onChange: (isOn: boolean) => void;
  /** Loads the setting again. Set only after a failure. */
  onRetry?: () => void;
};

/** A switch for a setting that is stored on a server. A tap anywhere on the row changes it. */
export function SwitchRow({
  name,
  isOn,
  isBusy = false,
  onChange,
  onRetry,
  ...props
}: SwitchRowProps) {
  const isSlow = useLongWait(isBusy);
  const change = (value: boolean) => {
    if (!isBusy) onChange(value);
  };
  return (
    <OptionItem
      {...props}
      {...BEHIND_SWITCH}
      onPress={() => isOn !== undefined && change(!isOn)}
      suffix={
        <View width={42} height={24} alignItems="center" justifyContent="center">
          {isOn !== undefined ? (
            // The switch stays below the spinner: without it, a keyboard user would lose the focus.
            <Toggle
              aria-label={name}
              aria-busy={isBusy}
              active={isOn}
              onChange={change}
              opacity={isSlow ? 0 : 1}
            />
          ) : onRetry ? (
            <Button $iconOnly accessibilityLabel={appLabels.failure.tryAgain} onPress={onRetry}>
              <ArrowClockwise size={20} />
            </Button>
          ) : (
            <LateIndicator />
          )}
          {isSlow && <CircleIndicator position="absolute" />}
        </View>
      }
    />
  );
}
