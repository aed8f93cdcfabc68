import { Text } from 'app/design-system';

/** Above a part of the page of a token or of a piece. */
export const Heading = ({ children }: { children: string }) => (
  <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase">
    {children}
  </Text>
);
