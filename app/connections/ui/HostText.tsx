import { Text } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import { Text as InnerText } from 'react-native';

// `rtl`, because browsers truncate the start of a text only if it runs from right to left.
const CUT_AT_START = { ellipsizeMode: 'head', dir: 'rtl', numberOfLines: 1 } as const;
const FROM_THE_LEFT = { dir: 'ltr' };

type HostTextProps = Omit<TextProps, 'children'> & { children: string };

/** A site's host on one line. If it is too long, its start is cut off: the end shows which domain it is. */
export const HostText = ({ children, ...props }: HostTextProps) => (
  <Text color="text-subdued" textAlign="left" {...CUT_AT_START} {...props}>
    <InnerText {...FROM_THE_LEFT}>{children}</InnerText>
  </Text>
);
