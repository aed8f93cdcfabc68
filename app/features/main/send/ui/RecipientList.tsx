/*
 * Lists the accounts of the user's wallets in one section per wallet, with a search field above
 * them. Typed text goes into `keyword`, reaches `sought` after a pause, and `searchWallets` then
 * yields the sections. A tap stores the recipient through `useProceed` and closes this screen. The
 * next step is opened by the delayed callback in `useProceed`, once `SelectRecipient` is the top
 * screen again.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { ToastContainer } from 'app/core/toast/ToastContainer';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { ReanimatedView } from 'app/design-system/base/View';
import { MagnifyingGlass } from 'app/design-system/icons/MagnifyingGlass';
import { SmileyXEyes } from 'app/design-system/icons/SmileyXEyes';
import { DefaultTextInput } from 'app/design-system/input/DefaultTextInput';
import appLabels from 'app/design-system/labels/appLabels';
import { formatString } from 'app/design-system/labels/formatString';
import { useDebounce } from 'app/design-system/time/useDebounce';
import { useAllWallets } from 'app/wallets/ui/useWallets';
import { useMemo, useState } from 'react';
import { SectionList } from 'react-native';
import { FadeIn } from 'react-native-reanimated';
import { searchWallets } from '../rules/searchWallets';
import { ListHeading } from './ListHeading';
import { RecipientItem } from './RecipientItem';
import { useProceed } from './useProceed';

const { common, recipients: label } = appLabels;
const SEARCH_DELAY_MS = 300;

/** The user's own addresses, to send to one of them. */
export function RecipientList() {
  const navigation = useCompositedMainNavigation();
  const wallets = useAllWallets();
  const [keyword, setKeyword] = useState('');
  // The field shows `keyword` at once, while the list and the empty state follow `sought`. If
  // "bob" is typed with less than 300 ms between the keys, the wallets are searched once for it,
  // not for "b" and "bo" as well.
  const sought = useDebounce(keyword, { wait: SEARCH_DELAY_MS });
  const sections = useMemo(
    () =>
      searchWallets(wallets, sought).map(({ id, nickname, accounts }) => ({
        key: id,
        name: nickname,
        data: accounts,
      })),
    [wallets, sought],
  );
  const { chooseRecipient } = useProceed();
  const pick = useLatestHandler((address: string) => {
    // `chooseRecipient` returns false for a second tap or when this screen has lost the focus.
    // Going back then would close one screen too many. After an accepted tap this screen must
    // close before the delayed callback runs, because the callback navigates only if the last
    // route is `SelectRecipient`.
    if (chooseRecipient(address)) navigation.goBack();
  });

  return (
    <ScreenBox edges={['top']}>
      <View flexDirection="row" alignItems="center" py="12">
        <View flex={1} />
        <Text role="heading" variant="h6" textAlign="center">
          {common.myAddresses}
        </Text>
        <View flex={1} alignItems="flex-end">
          <Button variant="plain-no-padding" onPress={() => navigation.goBack()}>
            {common.done}
          </Button>
        </View>
      </View>
      <DefaultTextInput
        isSearch
        height={38}
        placeHolder={common.search}
        accessibilityLabel={label.trySearchSuggestion}
        value={keyword}
        onChangeText={setKeyword}
        onClear={() => setKeyword('')}
      />
      <SectionList
        sections={sections}
        keyExtractor={({ address }) => address}
        stickySectionHeadersEnabled={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: 32 + SafeInset.bottom }}
        renderSectionHeader={({ section }) => <ListHeading>{section.name}</ListHeading>}
        renderItem={({ item }) => (
          <RecipientItem address={item.address} nickname={item.nickname} onPress={pick} />
        )}
        ListEmptyComponent={<NoAddress keyword={sought} />}
      />
      <ToastContainer $custom topInset={0} />
    </ScreenBox>
  );
}

/**
 * Tells a search without a match from a list that has no accounts at all. It gets the delayed
 * keyword, so the text names the search that was really run, and not letters typed since.
 */
const NoAddress = ({ keyword }: { keyword: string }) => (
  <ReanimatedView entering={FadeIn} alignItems="center" mt="48" gap="8">
    {keyword ? (
      <MagnifyingGlass size={52} color="icon-subdued" />
    ) : (
      <SmileyXEyes size={52} color="icon-subdued" />
    )}
    <Text variant="body-m-strong" textAlign="center">
      {keyword ? formatString(common.noResultFor, keyword.toLowerCase()) : common.noData}
    </Text>
    <Text variant="body-s" color="text-subdued" textAlign="center">
      {keyword ? label.trySearchAnother : label.addresses.unableToRetrieve}
    </Text>
  </ReanimatedView>
);
