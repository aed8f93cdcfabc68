/*
 * Shows segmented controls and swipeable pages built from one list of three names. The two
 * controls share an index, while the first TabView reports its page into a title and the second
 * keeps its position to itself.
 */
import { Text, View } from 'app/design-system';
import { Segment } from 'app/design-system/tabs/Segment';
import { TabView } from 'app/design-system/tabs/TabView';
import { useState } from 'react';
import { Example } from './Example';

/**
 * The name is used as the key too, so no two names may be equal.
 */
const routes = ['Tokens', 'NFTs', 'Activity'].map(sceneName => ({ key: sceneName, sceneName }));
/**
 * Derived from routes, so that both lists keep the same order and an index means the same entry in
 * either.
 */
const items = routes.map(({ key, sceneName }) => ({ value: key, title: sceneName }));

/** Undoes the gallery's margin, since pages are as wide as the screen. */
const FULL_WIDTH = { height: 160, marginHorizontal: -20 };

/**
 * Its own horizontal margin sets the card in from the screen's edges, as the pages themselves span
 * the full width.
 */
function Page({ name }: { name: string }) {
  return (
    <View flex={1} mx="XL" p="L" borderRadius="card" backgroundColor="surface-secondary-default">
      <Text>{`All ${name}`}</Text>
    </View>
  );
}

export function TabSection() {
  // Drives both segmented controls: choosing "NFTs" in one sets 1 and marks the second item in the
  // other as well.
  const [index, setIndex] = useState(0);
  // Written by the first TabView's onChangeIndex and counted from zero, so the title reads "now 1"
  // on the NFTs page. The TabView is not controlled by it.
  const [page, setPage] = useState(0);
  return (
    <>
      <Example title="Segmented control">
        <Segment items={items} activedIndex={index} onChangeIndex={setIndex} />
      </Example>
      <Example title="Items of a fixed width">
        <Segment
          items={items}
          activedIndex={index}
          onChangeIndex={setIndex}
          itemConfig={{ width: 72 }}
          alignSelf="flex-start"
        />
      </Example>
      <Example title={`Pages under their titles, now ${page}`}>
        <TabView
          routes={routes}
          onChangeIndex={setPage}
          renderScene={({ item }) => <Page name={item.sceneName} />}
          tabContainerStyle={{ ml: 'XL' }}
          style={FULL_WIDTH}
        />
      </Example>
      <Example title="Pages under a segmented control, from the second on">
        <TabView
          routes={routes}
          initialIndex={1}
          lazy
          segmentConfigs={{ style: { marginHorizontal: 20, marginBottom: 12 } }}
          renderScene={({ item }) => <Page name={item.sceneName} />}
          style={FULL_WIDTH}
        />
      </Example>
    </>
  );
}
