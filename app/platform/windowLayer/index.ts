/*
 * Renders the children in place; isModal has no effect here.
 */
import type { WindowLayer as Layer } from './types';

export const WindowLayer: Layer = ({ children }) => children;
