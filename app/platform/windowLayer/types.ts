import type { ComponentType, ReactNode } from 'react';

/**
 * Draws its content above screens that the system presents over the app's own root, as iOS does
 * with modal ones. The content must lie in a view of its own.
 */
export type WindowLayer = ComponentType<{
  /** Whether iPhones keep screen readers in it. */
  isModal?: boolean;
  children: ReactNode;
}>;
