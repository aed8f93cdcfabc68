/*
 * Turns wallets into the sections of a list in a bottom sheet, one section per wallet with its
 * accounts as rows. The caller draws the rows through `renderAccount`, while headings and spacing
 * are handled here.
 */
import { BottomSheet, Text, View } from 'app/design-system';
import type { TextProps } from 'app/design-system/base/Text';
import type { ComponentProps, ReactElement } from 'react';
import type { WalletWithAccounts } from '../state/selectWallets';
import type { WalletAccount } from '../walletRecords';

type ListProps = ComponentProps<typeof BottomSheet.SectionList>;

type AccountSectionsProps = Pick<ListProps, 'style' | 'contentContainerStyle'> & {
  wallets: WalletWithAccounts[];
  /**
   * Applied after the heading's own props. The top margin isn't among the choices because it
   * depends on the position: 0 for the first section and 24 for later ones, read from the `index`
   * that is stored in each section.
   */
  headingStyle: Pick<TextProps, 'variant' | 'mb'>;
  renderAccount: (account: WalletAccount) => ReactElement;
};

/** The accounts to choose from in a sheet, under the names of their wallets. */
export const AccountSections = ({
  wallets,
  headingStyle,
  renderAccount,
  ...props
}: AccountSectionsProps) => (
  <BottomSheet.SectionList
    sections={wallets.map(({ nickname, accounts }, index) => ({
      index,
      title: nickname,
      data: accounts,
    }))}
    keyExtractor={({ address }: WalletAccount) => address}
    stickySectionHeadersEnabled={false}
    renderSectionHeader={({ section }) => (
      <Text
        role="heading"
        color="text-subdued"
        textTransform="uppercase"
        px="20"
        mt={section.index === 0 ? '0' : '24'}
        {...headingStyle}
      >
        {section.title}
      </Text>
    )}
    ItemSeparatorComponent={Gap}
    renderItem={({ item }) => renderAccount(item)}
    {...props}
  />
);

/**
 * Separates rows within a section. It may be declared below `AccountSections` because it is read
 * only when that component renders.
 */
const Gap = () => <View height={4} />;
