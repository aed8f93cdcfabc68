import type { ComponentType, ReactNode } from 'react';

/**
 * Renders its content above screens that the system presents over the app's own root, as iOS does with modal ones. The
 * content must be wrapped in a view.
 */
export type WindowLayer = ComponentType<{
  /** Whether screen readers on iPhones stay inside the layer. */
  isModal?: boolean;
  children: ReactNode;
}>;
