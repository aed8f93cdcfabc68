/*
 * Renders one editable row of the fee form: a label with an explanation that pops over, the text
 * input, and the messages below it. The text isn't kept here: `value` comes from the parent and
 * each change goes back through `onChange`, so an edit that the form ignores leaves the shown
 * value as it was. The row's own state is whether the field is unlocked, which matters for the
 * nonce alone.
 */
import { Button, Text, TextInput, View } from 'app/design-system';
import { Announced } from 'app/design-system/base/Announced';
import { ReanimatedView } from 'app/design-system/base/View';
import { Info } from 'app/design-system/icons/Info';
import appLabels from 'app/design-system/labels/appLabels';
import { PopOver, usePopOver } from 'app/design-system/popover/PopOver';
import { LayerTitle } from 'app/design-system/sheet/ModalLayer';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { useEffect, useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import type { FeeFormField } from './feeForm';

const labels = appLabels.editTransaction;

interface FeeFieldInputProps extends FeeFormField {
  onChange: (text: string) => void;
}

/** Edits a fee, the gas limit or the nonce. Shows an explanation, errors and warnings. */
export function FeeFieldInput({ name, value, isValid, warning, onChange }: FeeFieldInputProps) {
  const label = labels[name];
  const isNonce = name === 'nonce';
  const isWhole = isNonce || name === 'gasLimit';
  // The nonce starts locked behind an edit button, the other fields start open. Nothing sets this
  // back to false, so an unlocked nonce stays editable while the row is mounted.
  const [isOpen, setOpen] = useState(!isNonce);
  const input = useRef<TextInputInstance>(null);
  // The input isn't editable yet when the button is pressed, so focus has to wait for the render
  // that unlocks it. Without the `isNonce` check, the fee and gas limit fields would all grab the
  // focus on mounting.
  useEffect(() => {
    if (isNonce && isOpen) input.current?.focus();
  }, [isNonce, isOpen]);
  // An invalid fee can show its error and a warning together, while an invalid nonce shows only
  // its error. The `in` check is needed because not every label has warnings.
  const isWarned = warning && 'warnings' in label && (isValid || !isNonce);
  return (
    <View mb="16">
      <FieldLabel label={label.label} tooltip={label.tooltip} />
      <TextInput
        ref={input}
        supportBottomSheet
        accessibilityLabel={label.label}
        height={44}
        inputMode={isWhole ? 'numeric' : 'decimal'}
        value={value}
        onChangeText={onChange}
        editable={isOpen}
        critical={!isValid}
        suffixComponent={
          isOpen ? (
            !isWhole && <Text color="text-subdued">GWEI</Text>
          ) : (
            <Button variant="plain-no-padding" onPress={() => setOpen(true)}>
              {appLabels.common.edit}
            </Button>
          )
        }
      />
      {!isValid && <Line color="text-critical">{label.error}</Line>}
      {isWarned && <Line color="text-warning">{label.warnings[warning]}</Line>}
      {isNonce && isOpen && <Line color="text-subdued">{labels.nonce.note}</Line>}
    </View>
  );
}

interface LineProps {
  color: 'text-critical' | 'text-warning' | 'text-subdued';
  children: string;
}

/**
 * The parent mounts a line only while its condition holds, and this mounting and unmounting is
 * what starts the fades.
 */
const Line = ({ color, children }: LineProps) => (
  <ReanimatedView entering={FadeIn} exiting={FadeOut} aria-live="polite">
    <Announced content={children} knownAs="live" />
    <Text variant="body-xs" color={color}>
      {children}
    </Text>
  </ReanimatedView>
);

interface FieldLabelProps {
  label: string;
  tooltip: { label: string; content: string };
}

function FieldLabel({ label, tooltip }: FieldLabelProps) {
  const popOver = usePopOver();
  return (
    // The icon's touch area overlaps the margin of the input below, so it must lie above it.
    <View flexDirection="row" alignItems="center" gap="4" style={{ zIndex: 1 }}>
      <Text variant="body-s" color="text-subdued">
        {label}
      </Text>
      <PopOver
        ref={popOver}
        alignment="centered"
        p="12"
        gap="4"
        anchor={
          <StyledTouchableOpacity
            accessibilityLabel={`What is ${label}?`}
            onPress={() => popOver.current?.pop()}
          >
            <Info size={16} weight="fill" color="icon-subdued" />
          </StyledTouchableOpacity>
        }
      >
        <LayerTitle variant="body-s-strong">{tooltip.label}</LayerTitle>
        <Text variant="body-s" color="text-subdued">
          {tooltip.content}
        </Text>
      </PopOver>
    </View>
  );
}
