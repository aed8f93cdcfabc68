import type { ComponentType, ReactNode } from 'react';

/**
 * On iPhones, keeps its content above modal screens, which iOS presents over the app's root view. On other systems,
 * renders its content in place. The content must be wrapped in a view.
 */
export type WindowLayer = ComponentType<{
  /** Whether screen readers on iPhones stay inside the layer. */
  isModal?: boolean;
  children: ReactNode;
}>;
