import { Button, View } from 'app/design-system';
import { BEHIND_SWITCH, Toggle } from 'app/design-system/choice/Toggle';
import { ArrowClockwise } from 'app/design-system/icons/ArrowClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { CircleIndicator, LateIndicator } from 'app/design-system/shimmer/CircleIndicator';
import { useLongWait } from 'app/design-system/time/waiting';
import type { ComponentProps } from 'react';

type SwitchRowProps = Pick<ComponentProps<typeof OptionItem>, 'icon' | 'label' | 'subtitle'> & {
  /** Of the switch, for screen readers. */
  name: string;
  /** Not known while it is asked for. */
  isOn?: boolean;
  /** A change is on its way. */
  isBusy?: boolean;
  onChange: (isOn: boolean) => void;
  /** Asks again for what couldn't be loaded. */
  onRetry?: () => void;
};

/** A setting that lies at a server. All of the row changes it. */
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
            // It stays below its spinner, or the keyboard would lose its place.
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
