import {
  type BoxProps,
  boxRestyleFunctions,
  type createBox,
  type createText,
  textRestyleFunctions,
  useRestyle,
} from '@shopify/restyle';
import { type ComponentType, createElement } from 'react';
import type { ViewStyle } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';

type StyleFunction = {
  property: string;
  func: (props: object, options: { theme: SorrelTheme; dimensions: null }) => object;
};

/**
 * What turns theme properties into a style. The styling layer's own composition takes longer than
 * the drawing of a first screen, and runs anew for each component: here all boxes share one.
 */
function compose(functions: readonly unknown[]) {
  const flat = functions.flat() as StyleFunction[];
  const byProperty = new Map(flat.map(({ property, func }) => [property, func]));
  const properties = [...byProperty.keys()];
  return {
    properties,
    propertiesMap: Object.fromEntries(properties.map(property => [property, true])),
    buildStyle: (props: object, options: { theme: SorrelTheme; dimensions: null }): object =>
      Object.assign({}, ...Object.keys(props).map(key => byProperty.get(key)?.(props, options))),
  };
}

const box = compose(boxRestyleFunctions);
const text = compose(textRestyleFunctions);

/** Parts the theme properties from the others and gives these back with the style that they make. */
const useThemeProperties = useRestyle as unknown as (style: typeof box, props: object) => object;

function wrap(style: typeof box, Component: ComponentType<never>) {
  return function Themed(props: object) {
    return createElement(Component as ComponentType<object>, useThemeProperties(style, props));
  };
}

/** A component that also takes a box's theme properties: colours, spacing, radii and layout. */
export const themedBox = ((Component: ComponentType<never>) =>
  wrap(box, Component)) as unknown as typeof createBox;

/** A component that also takes a text's theme properties: variant, colour, spacing and layout. */
export const themedText = ((Component: ComponentType<never>) =>
  wrap(text, Component)) as unknown as typeof createText;

export const toBoxStyle = (props: BoxProps<SorrelTheme>, theme: SorrelTheme): ViewStyle =>
  box.buildStyle(props, { theme, dimensions: null });
