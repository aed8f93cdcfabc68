import { Text } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { Text as InnerText } from 'react-native';

// Browsers cut the start off only where a text runs from the right.
const CUT_AT_START = { ellipsizeMode: 'head', dir: 'rtl', numberOfLines: 1 } as const;
const FROM_THE_LEFT = { dir: 'ltr' };

type HostTextProps = Omit<TextProps, 'children'> & { children: string };

/** The host of a site on one line. Of a long one the end is kept, which says whose it is. */
export const HostText = ({ children, ...props }: HostTextProps) => (
  <Text color="text-subdued" textAlign="left" {...CUT_AT_START} {...props}>
    <InnerText {...FROM_THE_LEFT}>{children}</InnerText>
  </Text>
);
