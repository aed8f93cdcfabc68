import { View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Button } from 'app/design-system/button/Button';
import { Plus } from 'app/design-system/icons/Plus';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { SpringPreset } from 'app/design-system/motion/springs';
import { withNeverReduceMotionSpring } from 'app/design-system/motion/withNeverReduceMotion';
import { useDebounceEffect } from 'app/design-system/time/useDebounce';
import { memo, useState } from 'react';
import { useAnimatedStyle } from 'react-native-reanimated';

const label = appLabels.manageTokens;
const SEARCH_DELAY_MS = 400;
const HEIGHT = 56;

interface SearchOrAddTokenInputProps {
  isHidden: boolean;
  /** Gets the text once typing has paused. A key draws this field and nothing else. */
  onSearch: (text: string) => void;
  onAddCustomToken: () => void;
}

export const SearchOrAddTokenInput = memo(function SearchOrAddTokenInput({
  isHidden,
  onSearch,
  onAddCustomToken,
}: SearchOrAddTokenInputProps) {
  const [text, setText] = useState('');
  useDebounceEffect(() => onSearch(text), [text], { wait: SEARCH_DELAY_MS });
  const fold = useAnimatedStyle(() => ({
    height: withNeverReduceMotionSpring(isHidden ? 0 : HEIGHT, SpringPreset.common),
    opacity: withNeverReduceMotionSpring(isHidden ? 0 : 1, SpringPreset.common),
  }));
  return (
    <ReanimatedView
      flexDirection="row"
      alignItems="center"
      px="20"
      gap="12"
      overflow="hidden"
      style={fold}
      {...(isHidden && { inert: true })}
    >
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
        />
      </View>
      <Button
        $iconOnly={{ size: 36 }}
        containerProps={{ testID: 'idIconAddCustom', accessibilityLabel: label.addCustom }}
        onPress={onAddCustomToken}
      >
        <Plus size={16} />
      </Button>
    </ReanimatedView>
  );
});
