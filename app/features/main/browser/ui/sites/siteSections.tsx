/*
 * Gives the sectioned lists of sites one look, as props to spread into the list before its own.
 */
import { Text, View } from 'app/design-system';

export const SiteSeparator = () => <View height={1} backgroundColor="border-default" />;

/** The props that all lists of sites with section titles share. */
export const SITE_SECTIONS = {
  // Ids have to be unique within a section, as React tells the rows apart by them.
  keyExtractor: ({ id }: { id: string }) => id,
  stickySectionHeadersEnabled: false,
  renderSectionHeader: ({ section }: { section: { title: string } }) => (
    <Text role="heading" variant="label-m" color="text-subdued" textTransform="uppercase" mb="8">
      {section.title}
    </Text>
  ),
  renderSectionFooter: () => <View height={16} />,
  ItemSeparatorComponent: SiteSeparator,
};
