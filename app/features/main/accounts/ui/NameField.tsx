import { Button, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import type { StyledTextInputProps } from 'app/design-system/input/StyledTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { trimMarks } from 'kits/trimMarks';
import { useEffect, useState } from 'react';

const LONGEST = 50;

interface NameFieldProps extends Pick<StyledTextInputProps, 'supportBottomSheet'> {
  name: string;
  label: string;
  /** Called with the trimmed name. */
  onSave: (name: string) => void;
  onCancel: () => void;
  /** Called with a changed name when the field unmounts, unless the user has cancelled. */
  onLeave?: (name: string) => void;
}

/** Asks for a new name. An input that would make it too long is ignored as a whole. */
export function NameField({
  name,
  label,
  supportBottomSheet,
  onSave,
  onCancel,
  onLeave,
}: NameFieldProps) {
  const [text, setText] = useState(name);
  const typed = trimMarks(text);
  const save = () => typed && onSave(typed);
  const cancel = () => {
    setText(name);
    onCancel();
  };
  const leave = useLatestHandler(() => typed && typed !== name && onLeave?.(typed));
  useEffect(() => leave, [leave]);
  return (
    <>
      <DefaultTextInput
        autoFocus
        supportBottomSheet={supportBottomSheet}
        accessibilityLabel={label}
        value={text}
        onChangeText={next => next.length <= LONGEST && setText(next)}
        onClear={() => setText('')}
        onSubmitEditing={save}
        returnKeyType="done"
      />
      <View flexDirection="row" justifyContent="space-between" mt="12" pb="4">
        <Button variant="secondary" size="small" onPress={cancel}>
          {appLabels.renameAddress.cancelBtn}
        </Button>
        <Button size="small" disabled={!typed} onPress={save}>
          {appLabels.renameAddress.saveBtn}
        </Button>
      </View>
    </>
  );
}
