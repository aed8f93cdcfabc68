const PRESSED_SCALE = 0.98;
const LEAST_SCALE = 0.9;

/** How far a button shrinks while it is pressed. */
export function toPressedScale(bounce: true | number | undefined): number {
  if (bounce === undefined) return 1;
  return bounce === true ? PRESSED_SCALE : Math.max(bounce, LEAST_SCALE);
}

export type BounceSpring = { mass?: number; damping?: number; stiffness?: number };
