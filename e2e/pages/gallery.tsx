import { installGlobals } from 'app/core/globals/installGlobals';
import { ScrollView, Text, View } from 'app/design-system';
import { AppProviders } from 'app/shell/root/AppProviders';
import { registerRootComponent } from 'expo';
import { sections } from '../gallery/sections';

/** Every piece of the design system in each of its states, for tests and for looking at. */
function Gallery() {
  const name = new URLSearchParams(window.location.search).get('section') ?? '';
  const Section = sections[name];
  return (
    <AppProviders>
      <View flex={1} backgroundColor="background-default">
        {Section ? (
          <ScrollView $contentContainerStyle={{ p: 'XL' }}>
            <Section />
          </ScrollView>
        ) : (
          <Text m="XL">Sections: {Object.keys(sections).join(', ')}</Text>
        )}
      </View>
    </AppProviders>
  );
}

installGlobals();
registerRootComponent(Gallery);
