import { useStrayKeys } from 'app/platform/strayKeys';
import { memo, useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { useLatestHandler } from '../base/hooks';
import { View } from '../base/View';
import { appendToAmount, appendToPin, deleteLast } from './editAmount';
import { KEYS, KeyButton } from './KeyButton';

type DecimalPadProps = {
  value?: string;
  onSetValue: (value: string) => void;
  /** What the Return key of a keyboard does. */
  onSubmit?: () => void;
  /** The fraction digits of the amount's currency: 0 switches the point off. */
  decimals?: number;
  /** Leaves the place of the point empty. */
  hideDecimal?: boolean;
  forPincode?: boolean;
  /** Takes what is typed on a keyboard while it shows, without a press on it first. */
  autoFocus?: boolean;
};

/** What a keyboard calls some of the keys. Many have a comma where others have the point. */
const KEY_NAMES: Record<string, string> = { Backspace: '←', ',': '.' };

/** Types amounts and PINs. A key is drawn again only when it is switched on or off. */
export const DecimalPad = memo(function DecimalPad({
  value = '',
  onSetValue,
  onSubmit,
  decimals,
  hideDecimal = false,
  forPincode = false,
  autoFocus = false,
}: DecimalPadProps) {
  const pad = useRef<HostInstance>(null);
  useEffect(() => {
    if (autoFocus) pad.current?.focus();
  }, [autoFocus]);

  const isDisabled = (key: string) => {
    if (key === '←') return value === '0' && !forPincode;
    return key === '.' && (hideDecimal || decimals === 0);
  };
  const press = useLatestHandler((key: string) => {
    const append = forPincode ? appendToPin : appendToAmount;
    const next = key === '←' ? deleteLast(value) : append(value, key);
    if (next !== value) onSetValue(next);
  });
  const clear = useLatestHandler(() => onSetValue(''));

  const pressByKeyboard = (typed: string) => {
    const key = KEYS.find(label => label === (KEY_NAMES[typed] ?? typed));
    if (key && !isDisabled(key)) press(key);
  };
  // The focus is lost by a press beside the pad, or with what lay over it.
  useStrayKeys(pad, autoFocus, useLatestHandler(pressByKeyboard));

  return (
    <View
      ref={pad}
      tabIndex={autoFocus ? -1 : undefined}
      flexDirection="row"
      flexWrap="wrap"
      style={WITHOUT_OUTLINE}
      onKeyDown={({ nativeEvent: { key }, target, currentTarget }) => {
        // With the focus on one of the keys, Return presses that.
        if (key === 'Enter' && target === currentTarget) onSubmit?.();
        else pressByKeyboard(key);
      }}
    >
      {KEYS.map(key => (
        <KeyButton
          key={key}
          label={key === '.' && hideDecimal ? '' : key}
          disabled={isDisabled(key)}
          onPress={press}
          onLongPress={clear}
        />
      ))}
    </View>
  );
});

const WITHOUT_OUTLINE = { outlineStyle: 'solid', outlineWidth: 0 } as const;
