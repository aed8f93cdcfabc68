import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Button } from 'app/design-system/button/Button';
import { Plus } from 'app/design-system/icons/Plus';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { SpringPreset } from 'app/design-system/motion/springs';
import { withNeverReduceMotionSpring } from 'app/design-system/motion/withNeverReduceMotion';
import { useDebounceEffect } from 'app/design-system/time/useDebounce';
import { trimMarks } from 'kits/trimMarks';
import { memo, useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

const label = appLabels.manageTokens;
const HEIGHT = 56;
const BUTTON_SPACE = 48;

interface SearchOrAddTokenInputProps {
  isHidden: boolean;
  /** How long the user must pause typing before the search starts. */
  delayMs?: number;
  /** What screen readers call the button beside the field. */
  addLabel?: string;
  /** Called with the text once typing has paused, so a key re-renders only this field. */
  onSearch: (text: string) => void;
  onAddCustomToken: () => void;
}

export const SearchOrAddTokenInput = memo(function SearchOrAddTokenInput({
  isHidden,
  delayMs = 400,
  addLabel = label.addByAddress,
  onSearch,
  onAddCustomToken,
}: SearchOrAddTokenInputProps) {
  const [text, setText] = useState('');
  useDebounceEffect(() => onSearch(trimMarks(text)), [text], { wait: delayMs });
  const [isFocused, setFocused] = useState(false);
  const shown = useSpring(isHidden ? 0 : 1);
  const fold = useAnimatedStyle(() => ({
    height: shown.value * HEIGHT,
    opacity: shown.value,
    // Takes the folded field out of the keyboard's reach.
    display: shown.value < 0.01 ? 'none' : 'flex',
  }));
  const room = useSpring(isFocused ? 0 : 1);
  const giveWay = useAnimatedStyle(() => ({
    width: room.value * BUTTON_SPACE,
    opacity: room.value,
  }));
  return (
    <ReanimatedView flexDirection="row" alignItems="center" px="20" overflow="hidden" style={fold}>
      <View flex={1}>
        <DefaultTextInput
          testID="idSearchOrAddToken"
          isSearch
          height={38}
          placeHolder={label.search}
          accessibilityLabel={label.search}
          value={text}
          onChangeText={setText}
          onClear={() => setText('')}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
        />
      </View>
      <ReanimatedView
        alignItems="flex-end"
        // Otherwise the invisible button would cover the one that clears the text.
        overflow={isFocused ? 'hidden' : 'visible'}
        style={giveWay}
      >
        <Button
          $iconOnly={{ size: 36 }}
          containerProps={{ testID: 'idIconAddCustom', accessibilityLabel: addLabel }}
          onPress={onAddCustomToken}
        >
          <Plus size={16} />
        </Button>
      </ReanimatedView>
    </ReanimatedView>
  );
});

/** A shared value that follows `target` with a spring animation. */
function useSpring(target: number) {
  const value = useSharedValue(target);
  useEffect(() => {
    value.value = withNeverReduceMotionSpring(target, SpringPreset.common);
  }, [value, target]);
  return value;
}
