/*
 * Puts a thousand rows into a FlashList inside a box 600 high, which gives the list a bounded
 * viewport to scroll in.
 */
import { FlashList } from '@shopify/flash-list';
import { View } from 'app/design-system';
import { OptionItem } from 'app/design-system/list/OptionItem';
import { Example } from './Example';

/**
 * The names run from "Account 1" to "Account 1000". They have to stay unique, because keyExtractor
 * returns the name itself.
 */
const accounts = Array.from({ length: 1000 }, (_, index) => `Account ${index + 1}`);

export function ListSection() {
  return (
    <Example title="A thousand rows">
      <View height={600}>
        <FlashList
          data={accounts}
          keyExtractor={name => name}
          renderItem={({ item }) => <OptionItem label={item} caretRight mb="S" testID="row" />}
        />
      </View>
    </Example>
  );
}
