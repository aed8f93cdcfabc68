import { Fragment } from 'react';
import type { WindowLayer as Layer } from './types';

export const WindowLayer: Layer = Fragment;
