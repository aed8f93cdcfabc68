/*
 * Shows text inputs in their different looks, then a search field, a compact one and one that is
 * checked while typing. The looks are plain data and keep their own text, while the search field
 * and the checked field are controlled by one shared state.
 */
import { IconTextInput, TextInput } from 'app/design-system';
import { MagnifyingGlass } from 'app/design-system/icons/MagnifyingGlass';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import { type ComponentProps, useState } from 'react';
import { Example } from './Example';

/**
 * Each key is used three times: as the caption, as the React key and as the input's accessible
 * name. It therefore has to be unique and readable.
 */
const looks: Record<string, ComponentProps<typeof TextInput>> = {
  Default: { placeholder: 'Wallet name' },
  Filled: { filled: true, defaultValue: 'Savings' },
  Critical: { critical: true, defaultValue: 'Savings' },
  'Critical and filled': { critical: true, filled: true, defaultValue: 'Savings' },
  Disabled: { disabled: true, defaultValue: 'Savings' },
  'Read only': { readOnly: true, defaultValue: 'Savings' },
  'Less rounded, 44 high, with an icon': {
    lessRounded: true,
    height: 44,
    placeholder: 'Search',
    prefixComponent: <MagnifyingGlass size={16} />,
  },
};

export function InputSection() {
  const [text, setText] = useState('kestrel');
  // The initial "kestrel" has 7 characters, so the checked field starts with its error, and one
  // more letter makes it valid. Clearing the search field empties this one too and brings the
  // error back.
  const isValid = text.length >= 8;
  return (
    <>
      {Object.entries(looks).map(([title, props]) => (
        <Example key={title} title={title}>
          <TextInput aria-label={title} {...props} />
        </Example>
      ))}
      <Example title="Search with a clear button">
        <DefaultTextInput
          aria-label="Search"
          isSearch
          placeHolder="Search"
          value={text}
          onChangeText={setText}
          onClear={() => setText('')}
        />
      </Example>
      <Example title="Compact and outlined">
        <IconTextInput
          aria-label="Compact"
          placeholder="Search"
          leftComponent={<MagnifyingGlass size={16} />}
        />
      </Example>
      <Example title="Checked while typing">
        <DefaultTextInput
          aria-label="Checked"
          value={text}
          onChangeText={setText}
          isValid={isValid}
          errorText="At least 8 characters"
          validText="Long enough"
        />
      </Example>
    </>
  );
}
