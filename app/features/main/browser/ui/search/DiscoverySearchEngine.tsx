/*
 * Shows a search field above its results and opens the result that is pressed. The keyword is held
 * by the screen: `SearchInput` reports each change of the text, and the new value flows back into
 * the field and on to `WidgetQueryResult` as its query. The field itself keeps only its focus and
 * a ref, with which it opens and closes the keyboard.
 */
import type { WidgetQueryItem } from 'app/core/api/discoveryApi';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { Button, ScreenBox, TextInput, View } from 'app/design-system';
import { XCircle } from 'app/design-system/icons/XCircle';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { ratioCalc } from 'app/design-system/screen/screenSizes';
import { requestInteractions } from 'app/design-system/time/waiting';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, type TextInputInstance } from 'react-native';
import { Browser } from '../../state/Browser';
import { openDiscoveryItem } from '../../state/openDiscoveryItem';
import { WidgetQueryResult } from './WidgetQueryResult';

const texts = appLabels.browserSearch;

/**
 * Scales with the screen up to a limit of 56, in whole units: a scaled value of 50.6 gives 50, and
 * 60 gives 56.
 */
const HEIGHT = Math.floor(Math.min(ratioCalc(44), 56));
const FOCUS_DELAY_MS = 680;
const BELOW_INPUT = { paddingTop: 24 };

/** Searches for dApps, games and NFTs by their names. */
export function DiscoverySearchEngine() {
  const navigation = useCompositedMainNavigation();
  const [keyword, setKeyword] = useState('');
  const open = ({ id, type, launchUrl }: WidgetQueryItem) => {
    // The field may still have the focus when a result is pressed, so the keyboard is closed
    // before the next page opens.
    Keyboard.dismiss();
    // An item of a collection has its launch URL shown in the browser directly. Other types go
    // through `openDiscoveryItem`, which also gets the id and the navigation.
    if (type === 'collection_item') Browser.show(launchUrl);
    else openDiscoveryItem({ id, url: launchUrl }, navigation);
  };
  return (
    <ScreenBox edges={['top']} px="0">
      <SearchInput value={keyword} onChangeText={setKeyword} onGoBack={() => navigation.goBack()} />
      <View flex={1}>
        <WidgetQueryResult q={keyword} contentContainerStyle={BELOW_INPUT} onPressItem={open} />
      </View>
    </ScreenBox>
  );
}

interface SearchInputProps {
  value: string;
  /**
   * Also called with an empty text when the clear button is pressed.
   */
  onChangeText: (text: string) => void;
  onGoBack: () => void;
}

/**
 * The clear button is there only while the field has the focus and contains text, so a keyword of
 * "a" shows none after the field is left.
 */
function SearchInput({ value, onChangeText, onGoBack }: SearchInputProps) {
  // Used for the delayed first focus, after clearing, and before going back.
  const input = useRef<TextInputInstance>(null);
  const [isFocused, setFocused] = useState(false);
  // Wait until the screen has slid in.
  useEffect(() => requestInteractions(() => input.current?.focus(), FOCUS_DELAY_MS), []);
  return (
    <View flexDirection="row" alignItems="center" gap="16" px="20">
      <View flex={1}>
        <TextInput
          ref={input}
          height={HEIGHT}
          value={value}
          accessibilityLabel={commonLabel.search}
          placeholder={texts.placeholder}
          selectTextOnFocus
          onChangeText={onChangeText}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          suffixComponent={
            isFocused &&
            value !== '' && (
              <StyledTouchableOpacity
                accessibilityLabel={texts.clear}
                onPress={() => {
                  onChangeText('');
                  // Keeps the field ready for typing after the press, so a new keyword can be
                  // entered at once.
                  input.current?.focus();
                }}
              >
                <XCircle size={20} weight="fill" color="icon-subdued" />
              </StyledTouchableOpacity>
            )
          }
        />
      </View>
      <Button
        variant="plain-no-padding"
        onPress={() => {
          // Gives up the focus first, so that the keyboard doesn't stay open while the screen is
          // left.
          input.current?.blur();
          onGoBack();
        }}
      >
        {commonLabel.cancel}
      </Button>
    </View>
  );
}
