import type { BoxProps, createBox, createText } from '@shopify/restyle';
import type { ComponentType, Ref } from 'react';
import type { TextInputInstance, ViewStyle } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import { splitThemeProperties, type Vocabulary } from './themedStyle';
import { writeCapitals } from './writeCapitals';

const OUTLINE = { borderWidth: 1, borderColor: 'orange-2' } as const;

/** The theme properties that outline a box, to debug a layout. */
export const debugOutline = (debug: boolean | undefined) => (debug ? OUTLINE : undefined);

type Props = Record<string, unknown> & { style?: unknown };

/**
 * A component that also takes theme properties. The styling library provides only the types: its own components take
 * longer to create than the first screen takes to render.
 */
function wrap(vocabulary: Vocabulary, Component: ComponentType<never>) {
  const Plain = Component as ComponentType<Props>;
  return function Themed({ style: own, ...props }: Props) {
    const written = vocabulary === 'text' ? writeCapitals(props) : props;
    const { style: themed, others } = splitThemeProperties(vocabulary, written, useSorrel());
    const style =
      typeof own === 'function'
        ? (state: unknown) => [themed, own(state)]
        : own
          ? [themed, own]
          : themed;
    return <Plain {...others} style={style} />;
  };
}

export const themedBox = ((Component: ComponentType<never>) =>
  wrap('box', Component)) as unknown as typeof createBox;

export const themedText = ((Component: ComponentType<never>) =>
  wrap('text', Component)) as unknown as typeof createText;

/** A text field takes the properties of a box and those of a text. */
export const themedInput = <InputProps extends object>(Component: ComponentType<never>) =>
  wrap('input', Component) as unknown as ComponentType<
    InputProps & { ref?: Ref<TextInputInstance> }
  >;

export const toBoxStyle = (props: BoxProps<SorrelTheme>, theme: SorrelTheme): ViewStyle =>
  splitThemeProperties('box', { ...props }, theme).style;
