import type { ComponentType } from 'react';
import { ButtonSection } from './ButtonSection';
import { TextSection } from './TextSection';

/** What the gallery can show, by the name that its address gives: "/?section=texts". */
export const sections: Record<string, ComponentType> = {
  buttons: ButtonSection,
  texts: TextSection,
};
