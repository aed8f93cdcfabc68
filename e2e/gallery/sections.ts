import type { ComponentType } from 'react';
import { TextSection } from './TextSection';

/** What the gallery can show, by the name that its address gives: "/?section=texts". */
export const sections: Record<string, ComponentType> = {
  texts: TextSection,
};
