/*
 * Draws a row of icon buttons with the role of a tab list, one for each entry of a fixed table of
 * pages. The bar holds no selection itself: the caller passes the selected position as `index`,
 * and a press reports the position of the pressed button through `onChangeIndex`. The selected
 * button gets a filled background and the stronger icon colour. The first icon is a small box with
 * the tab count, which it reads from the store, so the bar needs no prop for it.
 */
import { Text, View } from 'app/design-system';
import { pressBySpace } from 'app/design-system/base/pressByKey';
import type { ViewProps } from 'app/design-system/base/View';
import { BookmarkSimple } from 'app/design-system/icons/BookmarkSimple';
import { ClockCounterClockwise } from 'app/design-system/icons/ClockCounterClockwise';
import appLabels from 'app/design-system/labels/appLabels';
import type { ColorKey } from 'app/design-system/theme/SorrelTheme';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useTabCount } from '../tabs/useTab';

const texts = appLabels.tabSheet.pages;

/**
 * The position in this table is the index that the sheet's code shares: 0 is the tabs, 1 the
 * recent sites, 2 the bookmarks. TabManageContent lists its pages in the same order, and the
 * footer compares with 0 and 1, so a new order has to be made in all of them.
 */
const PAGES = [
  { name: texts.tabs, renderIcon: (color: ColorKey) => <TabCountButton borderColor={color} /> },
  {
    name: texts.recents,
    renderIcon: (color: ColorKey) => <ClockCounterClockwise size={20} color={color} />,
  },
  {
    name: texts.bookmarks,
    renderIcon: (color: ColorKey) => <BookmarkSimple size={20} color={color} />,
  },
];

interface TabContentBarProps {
  index: number;
  onChangeIndex: (index: number) => void;
}

/** The icons that lead to the open tabs, the recent sites and the bookmarks. */
export const TabContentBar = ({ index, onChangeIndex }: TabContentBarProps) => (
  <View
    role="tablist"
    flexDirection="row"
    alignSelf="center"
    gap="4"
    p="4"
    backgroundColor="background-default"
    borderWidth={1}
    borderColor="border-default"
    style={{ borderRadius: 10 }}
  >
    {PAGES.map(({ name, renderIcon }, position) => {
      const isSelected = position === index;
      // Serves both `onPress` and `pressBySpace`. It also reports a press on the button that is
      // already selected.
      const open = () => onChangeIndex(position);
      return (
        <StyledTouchableOpacity
          key={name}
          width={40}
          height={30}
          alignItems="center"
          justifyContent="center"
          borderRadius="8"
          backgroundColor={isSelected ? 'surface-plain-pressing' : undefined}
          // No slop: it would overlap the next button.
          hitSlop={0}
          accessibilityRole="tab"
          accessibilityLabel={name}
          aria-selected={isSelected}
          onPress={open}
          {...pressBySpace(open)}
        >
          {renderIcon(isSelected ? 'icon-default' : 'icon-subdued')}
        </StyledTouchableOpacity>
      );
    })}
  </View>
);

/** An icon that shows the number of open tabs. */
const TabCountButton = ({
  borderColor = 'icon-default',
  ...props
}: Omit<ViewProps, 'children'> & { borderColor?: ColorKey }) => (
  <View
    width={20}
    height={20}
    alignItems="center"
    justifyContent="center"
    borderWidth={1}
    borderColor={borderColor}
    style={{ borderRadius: 6 }}
    {...props}
  >
    <Text variant="label-s" color={borderColor}>
      {useTabCount()}
    </Text>
  </View>
);
