/*
 * Holds the text of the search field and passes it on once it has stayed unchanged for the given
 * time. Typing and pasting both go through the same state, so both are delayed alike.
 */
import { Text, TextInput, View } from 'app/design-system';
import { MagnifyingGlass } from 'app/design-system/icons/MagnifyingGlass';
import appLabels from 'app/design-system/labels/appLabels';
import { useDebounceEffect } from 'app/design-system/time/useDebounce';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { clipboard } from 'app/platform/clipboard';
import { trimMarks } from 'kits/trimMarks';
import { useState } from 'react';

const label = appLabels.dexTokens;

interface DexTokenSearchInputProps {
  /** Milliseconds from the last change of the text to the search. */
  wait: number;
  onSearch: (text: string) => void;
}

export function DexTokenSearchInput({ wait, onSearch }: DexTokenSearchInputProps) {
  const [text, setText] = useState('');
  // Only the text handed to the search goes through `trimMarks`; the field keeps what the user
  // entered. Each change starts the wait again.
  useDebounceEffect(() => onSearch(trimMarks(text)), [text], { wait });
  // Pasted text replaces the whole entry, while an empty clipboard leaves it alone.
  const paste = () =>
    clipboard.getText().then(
      copied => copied && setText(copied),
      // The user may refuse access to the clipboard.
      Noop,
    );
  return (
    <View px="20">
      <TextInput
        lessRounded
        height={45}
        placeholder={label.search}
        accessibilityLabel={label.search}
        value={text}
        onChangeText={setText}
        prefixComponent={<MagnifyingGlass size={20} />}
        suffixComponent={
          <StyledTouchableOpacity onPress={paste}>
            <Text variant="body-m-strong">{label.paste}</Text>
          </StyledTouchableOpacity>
        }
      />
    </View>
  );
}
