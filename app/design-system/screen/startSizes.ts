import { screen } from 'app/platform/screen';

const sizes = screen.getSizes();

/** As they were when the app started. */
export const { width: WINDOW_WIDTH, height: WINDOW_HEIGHT } = sizes.window;
export const { width: SCREEN_WIDTH, height: SCREEN_HEIGHT } = sizes.screen;

/** The width of the window that the designs are drawn for. */
export const DESIGN_BASE_WIDTH = 375;

/** Scales a size from a design to this device. */
export const ratioCalc = (size: number, baseWidth = DESIGN_BASE_WIDTH): number =>
  (WINDOW_WIDTH * size) / baseWidth;
