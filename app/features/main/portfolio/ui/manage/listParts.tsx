/*
 * Supplies the shared pieces of the asset management screens: an empty state, a footer link, the
 * header's edit button, the remove button and the dialog behind it. The editing flag lives in the
 * store, so the header button and the list follow the same value. A tap on a remove button only
 * reports to its caller, and `askToRemove` then decides between a confirmation and an explanation.
 */
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, Text, useSorrel, View } from 'app/design-system';
import { ReanimatedView } from 'app/design-system/base/View';
import { Trash } from 'app/design-system/icons/Trash';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { setEditingAssetList } from 'app/holdings/portfolioSlice';
import { useIsEditingAssetList } from 'app/holdings/ui/usePortfolioState';
import { alert } from 'app/platform/alert';
import { useLayoutEffect } from 'react';
import { FadeInRight } from 'react-native-reanimated';

const label = appLabels.manageTokens;

export const NoResult = () => (
  <View alignItems="center" mt="32" gap="14">
    <Text variant="h4-strong" aria-hidden>
      🥲
    </Text>
    <Text color="text-subdued">{label.noResult}</Text>
  </View>
);

type FooterLinkProps = { text: string; link: string; onPress: () => void };

export const FooterLink = ({ text, link, onPress }: FooterLinkProps) => (
  <View flexDirection="row" flexWrap="wrap" justifyContent="center" gap="8" mt="16">
    <Text variant="body-s">{text}</Text>
    <StyledTouchableOpacity onPress={onPress}>
      <Text variant="body-s" color="text-on-secondary-plain">
        {link}
      </Text>
    </StyledTouchableOpacity>
  </View>
);

/** Adds a button to the header that switches the list between choosing and removing. */
export function useEditButton(): void {
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const isEditing = useIsEditingAssetList();
  const backgroundColor = useSorrel().colors['surface-subdued'];
  // A layout effect sets the header before the screen is painted, so the button doesn't flash in
  // late or show the old text. It runs again when `isEditing` changes, because `onPress` negates
  // the value that it captured: with `isEditing` false it dispatches true, and the next run
  // captures true.
  useLayoutEffect(() => {
    const text = isEditing ? commonLabel.done : commonLabel.edit;
    navigation.setOptions({
      headerStyle: { backgroundColor },
      headerRight: () => (
        <Button
          variant="plain-no-padding"
          containerProps={{ group: text }}
          onPress={() => dispatch(setEditingAssetList(!isEditing))}
        >
          {text}
        </Button>
      ),
    });
  }, [navigation, dispatch, isEditing, backgroundColor]);
}

interface RemoveButtonProps {
  name: string;
  /** If false, the button is dimmed, and a tap only explains why the asset stays. */
  canRemove: boolean;
  /**
   * Called on every tap, whatever `canRemove` says, so the caller has to handle both cases.
   */
  onPress: () => void;
}

/**
 * `canRemove` changes nothing but the opacity. The button stays pressable at 0.4, because that tap
 * is what leads the user to the explanation.
 */
export const RemoveButton = ({ name, canRemove, onPress }: RemoveButtonProps) => (
  <ReanimatedView entering={FadeInRight} opacity={canRemove ? 1 : 0.4}>
    <StyledTouchableOpacity accessibilityLabel={`Remove ${name}`} onPress={onPress}>
      <Trash size={24} color="icon-critical" />
    </StyledTouchableOpacity>
  </ReanimatedView>
);

interface Removal {
  isCustom: boolean;
  /** Explains why an asset that the server lists can't be removed. */
  listedStays: string;
  /**
   * Runs only from the destructive button, so neither cancelling nor the notice for listed assets
   * changes anything.
   */
  remove: () => void;
}

/** Asks the user to confirm that a custom asset is removed. For other assets, it explains why they stay. */
export const askToRemove = ({ isCustom, listedStays, remove }: Removal): void =>
  alert(
    isCustom
      ? {
          ...label.remove,
          buttons: [
            { text: commonLabel.cancel, style: 'cancel' },
            { text: label.removeButton, style: 'destructive', onPress: remove },
          ],
        }
      : { title: label.notice, message: listedStays },
  );
