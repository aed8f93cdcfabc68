/*
 * Pairs each text of the introduction with its drawing; the order of the array is the order of the
 * slides. The spread label entry supplies `title` and `description`, so it has to carry both
 * names. `getPicture` returns a component, not an element, and leaves its props to the caller.
 */
import type { PictureProps } from 'app/design-system/drawing/Scene';
import appLabels from 'app/design-system/labels/appLabels';
import type { ComponentType } from 'react';
import { ChainsPicture } from '../drawings/ChainsPicture';
import { EcosystemPicture } from '../drawings/EcosystemPicture';
import { SignInPicture } from '../drawings/SignInPicture';
import { WelcomePicture } from '../drawings/WelcomePicture';

const texts = appLabels.generalIntroduction;

export interface Slide {
  title: string;
  description: string;
  /** Gives the drawing, whose code is loaded only then. */
  getPicture: () => ComponentType<PictureProps>;
}

export const slides: Slide[] = [
  { ...texts.welcome, getPicture: () => WelcomePicture },
  { ...texts.signIn, getPicture: () => SignInPicture },
  { ...texts.chains, getPicture: () => ChainsPicture },
  { ...texts.ecosystem, getPicture: () => EcosystemPicture },
];
