/*
 * Lets the user edit the slippage tolerance as a draft, which reaches the stored setting just
 * through the save button. Typing, the two step buttons and the automatic value all pass through
 * one function that cleans the text and clears an earlier failure. The message below the field is
 * worked out from the text on each render, and a message of type error disables saving. Canceling
 * closes the sheet without storing the draft.
 */
import { BottomSheet, Button, StyledTextInput, Text, useSorrel, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView, StyledPressable, type ViewProps } from 'app/design-system/base/View';
import { Minus } from 'app/design-system/icons/Minus';
import { Plus } from 'app/design-system/icons/Plus';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import {
  type BottomSheetModalHandle,
  useForwardBottomSheetModal,
} from 'app/design-system/sheet/sheetHandles';
import { createHitSlop } from 'app/design-system/touchable/TouchArea';
import { device } from 'app/platform/device';
import { formatPercent, Percent, sanitizeNumber } from 'kits/swap';
import { type Ref, useState } from 'react';
import { Keyboard } from 'react-native';
import { FadeInDown } from 'react-native-reanimated';
import { type SlippageMessage, toSlippageMessage } from '../../rules/toSlippageMessage';
import { useUserSlippageTolerance } from '../useDexForm';

const label = appLabels.dexSlippage;
/**
 * One hundredth of a percent: 1/10,000 is 0.01%, so a step up from 0.5% gives 0.51%.
 */
const STEP = new Percent(1, 10_000);
const STEP_BACK = new Percent(-1, 10_000);
/**
 * In percent, as text for the field. The badge in the details row compares the stored value with
 * DEFAULT_SLIPPAGE, so the two must stay equal for this choice to be shown there as automatic.
 */
const AUTO = '0.5';
const isBrowser = !device.isIOS && !device.isAndroid;

/** The width of a number, in digits. A point is narrow, and the caret needs some space. */
const measure = (number: string) => number.replace('.', '').length + 0.5;

/**
 * The caller presents the sheet through its ref, while the content closes or moves it through the
 * handle that the hook returns.
 */
export function MaxSlippageSheet({ ref }: { ref: Ref<BottomSheetModalHandle> }) {
  const sheet = useForwardBottomSheetModal(ref);
  return (
    <BottomSheet.Modal ref={sheet}>
      <BottomSheet.StyledView px="20">
        <ConfigSheetContent
          onRequestClose={() => sheet.current?.dismiss()}
          onHandleInputBlur={() => sheet.current?.snapToIndex(0)}
        />
      </BottomSheet.StyledView>
    </BottomSheet.Modal>
  );
}

interface ConfigSheetContentProps {
  onRequestClose: () => void;
  onHandleInputBlur: () => void;
}

function ConfigSheetContent({ onRequestClose, onHandleInputBlur }: ConfigSheetContentProps) {
  const { textVariants, colors } = useSorrel();
  const { userSlippageToleranceWithDefault, updateUserSlippageTolerance } =
    useUserSlippageTolerance();
  // The initializer runs once per mount. A later change of the stored tolerance therefore doesn't
  // overwrite what the user is typing.
  const [text, setText] = useState(() => userSlippageToleranceWithDefault.toSignificant());
  const [isFocused, setFocused] = useState(false);
  // Set when saving finds no valid percentage in the text. It takes precedence over the message
  // for the text and stays until the next edit.
  const [failure, setFailure] = useState<SlippageMessage>();
  const message = failure ?? toSlippageMessage(text);
  // Anything that changes the text must go through here. Otherwise an old failure would keep the
  // save button disabled, although the text is new.
  const change = (typed: string) => {
    setFailure(undefined);
    setText(sanitizeNumber(typed));
  };
  // Calculates with the text in the field, not with the stored tolerance, so steps add up before
  // anything is saved: from "0.5", two steps up give "0.52". A text that can't be read as a
  // percentage is left alone.
  const step = (by: Percent) => {
    const percent = formatPercent(text);
    if (percent) change(percent.add(by).toSignificant());
  };
  // Parses again, because the message can be absent for a text that still gives no percentage. In
  // that case the sheet stays open and shows the failure. Otherwise it closes, and the parsed
  // percentage, not the text, is stored.
  const save = () => {
    const percent = formatPercent(text);
    if (!percent) return setFailure({ type: 'error', text: label.invalid });
    onRequestClose();
    updateUserSlippageTolerance(percent);
  };
  return (
    <>
      <View height={44} flexDirection="row" alignItems="center" justifyContent="space-between">
        <View position="absolute" left={0} right={0}>
          <BottomSheet.Title mt="0" mb="0" variant="h5">
            {label.title}
          </BottomSheet.Title>
        </View>
        <Button variant="plain-no-padding" size="xsmall" onPress={onRequestClose}>
          {commonLabel.cancel}
        </Button>
        <Button variant="subtle" size="xsmall" onPress={() => change(AUTO)}>
          {label.auto}
        </Button>
      </View>
      <DismissArea height={32} />
      <View flexDirection="row" alignItems="center" justifyContent="space-between">
        <StepButton name={label.less} Icon={Minus} onPress={() => step(STEP_BACK)} />
        <View flexDirection="row" alignItems="baseline" gap="4">
          <StyledTextInput
            supportBottomSheet
            accessibilityLabel={label.title}
            keyboardType="decimal-pad"
            inputMode="decimal"
            placeholder={AUTO}
            placeholderTextColor={colors['text-disable']}
            value={text}
            maxHeight={45}
            style={[
              textVariants.h2,
              { color: colors['text-default'] },
              // On phones, the field is always as wide as its text.
              isBrowser && { width: `${measure(text || AUTO)}ch` },
            ]}
            borderBottomWidth={1}
            borderColor={isFocused ? 'border-secondary-hover' : 'transparent'}
            onChangeText={change}
            onFocus={() => setFocused(true)}
            onBlur={() => {
              // Besides removing the highlight, leaving the field moves the sheet back to its
              // first snap point.
              setFocused(false);
              onHandleInputBlur();
            }}
          />
          <Text variant="h5">%</Text>
        </View>
        <StepButton name={label.more} Icon={Plus} onPress={() => step(STEP)} />
      </View>
      <ReanimatedView entering={FadeInDown} minHeight={24} role="status" my="8">
        <Announced content={message?.text} />
        <Text color="text-warning" textAlign="center">
          {message?.text}
        </Text>
      </ReanimatedView>
      <DismissArea>
        <Text variant="body-s" color="text-subdued" textAlign="center">
          {label.explanation}
        </Text>
      </DismissArea>
      <Button mt="24" disabled={message?.type === 'error'} onPress={save}>
        {label.save}
      </Button>
    </>
  );
}

interface StepButtonProps {
  name: string;
  /**
   * Plus stands for the type of the icons here, so Minus fits as well.
   */
  Icon: typeof Plus;
  onPress: () => void;
}

/**
 * The button shows nothing but an icon, so the name is what a screen reader has to announce.
 */
const StepButton = ({ name, Icon, onPress }: StepButtonProps) => (
  <Button
    variant="subtle"
    $iconOnly={{ size: 45 }}
    accessibilityLabel={name}
    hitSlop={createHitSlop(15)}
    onPress={onPress}
  >
    <Icon size={20} />
  </Button>
);

/** A tap on it closes the keyboard. */
const DismissArea = (props: ViewProps) => (
  <StyledPressable accessible={false} focusable={false} onPress={Keyboard.dismiss}>
    <View {...props} />
  </StyledPressable>
);
