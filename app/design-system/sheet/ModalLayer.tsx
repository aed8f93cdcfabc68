import { useModality } from 'app/platform/modality';
import { WindowLayer } from 'app/platform/windowLayer';
import { createContext, type ReactNode, useContext, useEffect, useId, useRef } from 'react';
import { type HostInstance, StyleSheet, Text, View } from 'react-native';
import { useLatestHandler } from '../base/hooks';
import { addOpenLayer } from './openLayers';

const LabelIdContext = createContext<string | undefined>(undefined);

/** The id of the text that names the layer around it. */
export const useLayerLabelId = () => useContext(LabelIdContext);

type ModalLayerProps = {
  /** Called when the user leaves by a key or a gesture of the system. */
  onCancel?: () => void;
  children: ReactNode;
};

/** A layer over everything before it. The keyboard and screen readers stay inside. */
export function ModalLayer({ onCancel, children }: ModalLayerProps) {
  const view = useRef<HostInstance>(null);
  const labelId = useId();
  const cancel = useLatestHandler(onCancel);
  useModality(view, cancel);
  useEffect(addOpenLayer, []);

  return (
    <LabelIdContext value={labelId}>
      <WindowLayer>
        <View
          ref={view}
          role="dialog"
          aria-modal
          aria-labelledby={labelId}
          tabIndex={-1}
          onAccessibilityEscape={cancel}
          style={styles.layer}
        >
          {children}
        </View>
      </WindowLayer>
    </LabelIdContext>
  );
}

/** Names the layer around it to screen readers when no visible text does. */
export function LayerLabel({ children }: { children: string }) {
  return (
    <Text nativeID={useLayerLabelId()} style={styles.hidden}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    pointerEvents: 'box-none',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  hidden: { display: 'none' },
});
