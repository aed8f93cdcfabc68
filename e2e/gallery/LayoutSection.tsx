/*
 * Draws setting rows, a two-column row, a warning, empty lists and network pictures, with fixed
 * props that cover one variant each. Two pieces of state come back as text in the example titles:
 * a press counter shared by several components, and a flag that a picture could not be loaded. A
 * test or a person can thus read from the page whether a callback ran. The pictures are requested
 * from port 8082 of the local machine, so a server has to answer there.
 */
import { Button, Text, View } from 'app/design-system';
import { Toggle } from 'app/design-system/choice/Toggle';
import { CaretRight } from 'app/design-system/icons/CaretRight';
import { Gear } from 'app/design-system/icons/Gear';
import { RemoteImage } from 'app/design-system/image/RemoteImage';
import { ListEmpty } from 'app/design-system/layout/ListEmpty';
import { ListRowLayout } from 'app/design-system/layout/ListRowLayout';
import { SettingLayout } from 'app/design-system/layout/SettingLayout';
import { WarningView } from 'app/design-system/layout/WarningView';
import { useState } from 'react';
import { Example } from './Example';

/**
 * The three rows of the shared card carry index 0, 1 and 2 with lastIndex 2, which is the position
 * of the last row and not the number of rows. A fourth row added to the card needs index 3, and
 * lastIndex has to become 3 in all of them. The row titled "Alone" passes neither.
 */
export function LayoutSection() {
  const [presses, setPresses] = useState(0);
  // Set by the second picture's onError and not reset, so the title goes from "is tried again" to
  // "failed" once and stays there until the section is mounted anew. The first picture has no
  // onError, so its failure would not show in the title.
  const [hasFailed, setFailed] = useState(false);
  const count = () => setPresses(last => last + 1);
  return (
    <>
      <Example title={`Rows of one card, and one by itself. Presses: ${presses}`}>
        <SettingLayout
          index={0}
          lastIndex={2}
          leftView={<Gear size={24} />}
          title="First"
          rightView={<CaretRight size={20} />}
          onPress={count}
        />
        <SettingLayout index={1} lastIndex={2} title="Active" subtitle="With a subtitle" active />
        <SettingLayout
          index={2}
          lastIndex={2}
          title="Last, with a title that is longer than the row has room for"
          rightView={<Toggle aria-label="Last" active />}
        />
        <SettingLayout mt="12" title="Alone" onPress={count} />
      </Example>
      <Example title="Two columns">
        <ListRowLayout.Container height={44}>
          <ListRowLayout.Left>
            <Text numberOfLines={1}>A name that has to give way</Text>
            <Text variant="body-s" color="text-subdued">
              KEL
            </Text>
          </ListRowLayout.Left>
          <ListRowLayout.Right alignItems="flex-end">
            <Text numberOfLines={1}>1,234,567,890.12345 KEL</Text>
          </ListRowLayout.Right>
        </ListRowLayout.Container>
      </Example>
      <Example title="Warning">
        <WarningView
          title="Back up your wallet"
          message="Whoever loses this device loses the wallet with it."
          suffix={<CaretRight size={20} />}
          onPress={count}
        />
      </Example>
      <Example title="Nothing to show">
        <View flexDirection="row" justifyContent="space-around">
          <ListEmpty isAssets title="No tokens" subtitle="Receive some first" />
          <ListEmpty isAssets isNft title="No NFTs">
            <Button size="small" variant="secondary" mt="8">
              Explore
            </Button>
          </ListEmpty>
        </View>
      </Example>
      <Example title={`Pictures from the network: one ${hasFailed ? 'failed' : 'is tried again'}`}>
        <View flexDirection="row" gap="S">
          <RemoteImage
            source="http://localhost:8082/images/bird.png"
            style={{ width: 64, height: 64, borderRadius: 12 }}
          />
          <RemoteImage
            source="http://localhost:8082/nothing.png"
            style={{ width: 64, height: 64 }}
            onError={() => setFailed(true)}
          />
        </View>
      </Example>
    </>
  );
}
