import { LinearTransition } from 'react-native-reanimated';

/** Moves and resizes a view when its place in the layout changes. */
export const SpringLayout = LinearTransition.springify().mass(0.4).damping(15).stiffness(200);
