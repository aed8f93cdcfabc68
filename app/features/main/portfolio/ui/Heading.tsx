import { Text } from 'app/design-system';

/** The heading of a section on the page of a token or an NFT. */
export const Heading = ({ children }: { children: string }) => (
  <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase">
    {children}
  </Text>
);
