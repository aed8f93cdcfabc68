/*
 * Splits a list of words into two columns that are read downwards, the left one first, and numbers
 * them through.
 */
import { Text, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import { SCREEN_HEIGHT } from 'app/design-system/screen/screenSizes';

type SeedPhraseViewProps = Omit<ViewProps, 'children'> & { seeds: string[] };

/** The words of a phrase with their numbers, to be copied down. */
export function SeedPhraseView({ seeds, ...props }: SeedPhraseViewProps) {
  // An odd count gives the extra word to the left column: 15 words make 8 and 7. The numbering
  // relies on `half` being the left column's length: with 12 words, the right column starts at 1 *
  // 6 + 0 + 1 = 7.
  const half = Math.round(seeds.length / 2);
  const columns = [seeds.slice(0, half), seeds.slice(half)];
  return (
    <View flexDirection="row" gap="24" p="16" minHeight={0.27 * SCREEN_HEIGHT} {...props}>
      {columns.map((words, column) => (
        <View key={column} role="list" flex={1} gap="12">
          {words.map((word, row) => (
            <View key={row} role="listitem" flexDirection="row" alignItems="baseline" gap="8">
              <Text variant="body-s" color="text-subdued" textAlign="right" width={20}>
                {column * half + row + 1}
              </Text>
              <View flex={1} borderBottomWidth={1} borderColor="border-subdued">
                <Text variant="body-m-strong">{word}</Text>
              </View>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}
