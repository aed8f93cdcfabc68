import { Text, View } from 'app/design-system';
import type { ReactNode } from 'react';

/** One component in one state, with a caption that says which. */
export function Example({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View mb="XL">
      <Text variant="body-xs" color="text-subdued" mb="XS">
        {title}
      </Text>
      {children}
    </View>
  );
}
