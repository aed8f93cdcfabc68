/*
 * Shows one form for both adding and editing a custom network, depending on the `mode` of the
 * route. The `$networkForm` schema checks the fields first, and a valid submit goes to
 * `saveCustomNetwork`, which may return faults that the schema can't find. These are kept in the
 * `fault` state, which autofill writes too, and `Fields` passes them to the matching inputs.
 * Without a fault, the screen closes itself.
 */
import { zodResolver } from '@hookform/resolvers/zod';
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import type { MainParams } from 'app/core/navigation/routes';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { Button, ScreenBox, Text, useSorrel, View } from 'app/design-system';
import { Form } from 'app/design-system/form/Form';
import { Warning } from 'app/design-system/icons/Warning';
import { CustomKeyboardAwareScrollView } from 'app/design-system/keyboard/CustomKeyboardAwareScrollView';
import appLabels from 'app/design-system/labels/appLabels';
import { opacify } from 'app/design-system/theme/SorrelTheme';
import { LinearGradient } from 'expo-linear-gradient';
import { useLayoutEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { $networkForm, type NetworkFormValues, readChainId, toForm } from '../../rules/networkForm';
import { type NetworkFault, saveCustomNetwork } from '../../state/saveCustomNetwork';
import { NetworkField } from './NetworkField';
import { useAutofill } from './useAutofill';

const label = appLabels.addEditCustomRpc;

/** Adds or edits a custom network. */
export function AddEditCustomRPC() {
  const { params } = useRoute<RouteProp<MainParams, 'AddEditCustomRPC'>>();
  // Undefined when a network is added. This one value decides the starting values, the text of the
  // submit button and whether `saveCustomNetwork` receives an existing network.
  const edited = params.mode === 'edit' ? params.data : undefined;
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  // Faults from saving and from autofill share this state, and an empty object means that there
  // are none. Each write replaces the whole object, so a new fault for the URL also drops one for
  // the chain ID.
  const [fault, setFault] = useState<NetworkFault>({});
  const list = useRef<ScrollViewInstance>(null);
  // A ref is enough, since only callbacks read it and a change of focus needs no new render.
  const isAtEnd = useRef(false);
  // The last field's error appears below it, where the buttons would cover it. So the form scrolls to its end.
  const showEnd = () => isAtEnd.current && list.current?.scrollToEnd();
  useLayoutEffect(() => {
    // A layout effect runs before the screen is painted, so the user doesn't see another title
    // first.
    navigation.setOptions({ title: label.screenTitle[params.mode] });
  }, [navigation, params.mode]);

  const save = (form: NetworkFormValues) =>
    runBehindOverlay(async () => {
      // No result means that the network is saved. Otherwise the result holds messages by field,
      // and the form stays open with the typed values.
      const found = await dispatch(saveCustomNetwork(form, edited));
      // This also runs after a success, so messages from an earlier attempt don't linger.
      setFault(found ?? {});
      // If the user has left meanwhile, going back would close the screen below.
      if (!found && navigation.isFocused()) navigation.goBack();
    });
  return (
    <ScreenBox px="0">
      <Form.Controller resolver={zodResolver($networkForm)} defaultValues={toForm(edited)}>
        <CustomKeyboardAwareScrollView
          ref={list}
          onContentSizeChange={showEnd}
          style={{ flex: 1 }}
          contentContainerStyle={{ gap: 12, paddingHorizontal: 20, paddingBottom: FADE_HEIGHT }}
        >
          <TrustWarning />
          <Fields
            fault={fault}
            onFault={setFault}
            onReachEnd={isThere => {
              // The flag must be set first, because `showEnd` reads it. On blur it is false and
              // the call does nothing. While it is true, `onContentSizeChange` scrolls again as
              // soon as an error message makes the form taller.
              isAtEnd.current = isThere;
              showEnd();
            }}
          />
        </CustomKeyboardAwareScrollView>
        <View px="20" pb="16" flexDirection="row" gap="12">
          <Fade />
          <Button flex={1} variant="secondary" onPress={() => navigation.goBack()}>
            {label.cancelButton}
          </Button>
          <Form.Button<NetworkFormValues> flex={1} onSubmit={save}>
            {edited ? label.saveButton : label.addButton}
          </Form.Button>
        </View>
      </Form.Controller>
    </ScreenBox>
  );
}

const TrustWarning = () => (
  <View flexDirection="row" gap="12" p="16" borderRadius="12" backgroundColor="surface-warning">
    <Warning size={20} weight="fill" color="icon-warning" />
    <Text flex={1} variant="body-s">
      {label.warning}
    </Text>
  </View>
);

interface FieldsProps {
  /**
   * Messages by field. Only those for `rpcUrl` and `chainId` are shown here, as the other fields
   * have just the schema's errors.
   */
  fault: NetworkFault;
  /**
   * Replaces all faults at once, so `{}` clears them. Pass a function that stays the same between
   * renders, such as a state setter: `useAutofill` has it among the dependencies of its effect,
   * and a new one would restart the lookup.
   */
  onFault: (fault: NetworkFault) => void;
  /** Called when the last field gets or loses the focus. */
  onReachEnd: (isThere: boolean) => void;
}

function Fields({ fault, onFault, onReachEnd }: FieldsProps) {
  // The hook reads the form from its context, so it has to run in a component below
  // `Form.Controller`. The screen component itself renders that controller and couldn't call it.
  const autofill = useAutofill(onFault);
  // Removes the error messages when the user types: they belong to the previous text.
  const forget = () => onFault({});
  return (
    <>
      <NetworkField
        name="networkName"
        label={label.networkName.label}
        isRequired
        placeHolder={label.networkName.placeholder}
      />
      <NetworkField
        name="rpcUrl"
        label={label.rpcUrl.label}
        isRequired
        placeHolder={label.rpcUrl.placeholder}
        keyboardType="url"
        fault={fault.rpcUrl}
        onChange={text => {
          // Only a change of the text gets here, so opening a network for editing starts no lookup
          // and leaves its stored values alone.
          forget();
          autofill(text);
        }}
      />
      <NetworkField
        name="chainId"
        label={label.chainId.label}
        isRequired
        keyboardType="number-pad"
        fault={fault.chainId}
        read={readChainId}
        onChange={forget}
      />
      <NetworkField name="currencySymbol" label={label.currencySymbol.label} isRequired />
      <NetworkField
        name="blockExplorerUrl"
        label={label.blockExplorerUrl.label}
        keyboardType="url"
        onFocus={() => onReachEnd(true)}
        onBlur={() => onReachEnd(false)}
      />
    </>
  );
}

/**
 * Used three times: for the height of the gradient, for its offset above the button row, and as
 * the bottom padding of the form. Thanks to the equal padding, the last field clears the gradient
 * once the form is scrolled to its end.
 */
const FADE_HEIGHT = 24;

/** Lets the form fade out above the buttons. */
function Fade() {
  // Both ends of the gradient use the background color, from zero opacity to full, so it blends in
  // with any theme. It lies just above the button row, over the form, and `pointerEvents: 'none'`
  // lets touches through to the fields below it.
  const ground = useSorrel().colors['background-default'];
  return (
    <LinearGradient
      colors={[opacify(0, ground), ground]}
      style={{
        position: 'absolute',
        left: 0,
        right: 0,
        top: -FADE_HEIGHT,
        height: FADE_HEIGHT,
        pointerEvents: 'none',
      }}
    />
  );
}
