import { useModality } from 'app/platform/modality';
import { WindowLayer } from 'app/platform/windowLayer';
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { Announced } from '../base/Announced';
import { useLatestHandler } from '../base/hooks';
import { Text, type TextProps } from '../base/Text';
import { addOpenLayer, IN_SCREEN, takeNextLevel, useIsCovered } from './openLayers';

const LabelIdContext = createContext<string | undefined>(undefined);

type ModalLayerProps = {
  /** Called when the user leaves by a key or a gesture of the system, such as Escape or Back. */
  onCancel?: () => void;
  /** The layer blocks touches, but shows nothing yet. So screen readers stay in the layer below. */
  isEmpty?: boolean;
  children: ReactNode;
};

/** A layer above all earlier ones. The keyboard's focus and screen readers stay inside it. */
export function ModalLayer({ onCancel, isEmpty = false, children }: ModalLayerProps) {
  const view = useRef<HostInstance>(null);
  const labelId = useId();
  const cancel = useLatestHandler(onCancel);
  useModality(view, cancel);
  const [ownLevel] = useState(takeNextLevel);
  const level = isEmpty ? IN_SCREEN : ownLevel;
  useEffect(() => addOpenLayer(level), [level]);
  const isCovered = useIsCovered(level);

  return (
    <LabelIdContext value={labelId}>
      <WindowLayer isModal={!isEmpty && !isCovered}>
        <View
          ref={view}
          role="dialog"
          aria-modal
          aria-labelledby={labelId}
          tabIndex={-1}
          onAccessibilityEscape={cancel}
          // For Android. `collapsable` keeps the layer's native view: without one, each change of this property would
          // move the layer's content to another native parent.
          importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
          collapsable={false}
          style={styles.layer}
        >
          {children}
        </View>
      </WindowLayer>
    </LabelIdContext>
  );
}

/** A text that names the layer around it to screen readers. */
export function LayerTitle(props: TextProps) {
  return (
    <>
      <Text nativeID={useContext(LabelIdContext)} {...props} />
      <Announced content={props.children} knownAs="layer" />
    </>
  );
}

/** Names the layer around it when no visible text does. */
export const LayerLabel = ({ children }: { children: string }) => (
  <LayerTitle style={styles.hidden}>{children}</LayerTitle>
);

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    pointerEvents: 'box-none',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  hidden: { display: 'none' },
});
