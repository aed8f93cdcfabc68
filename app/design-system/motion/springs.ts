const snap = { mass: 0.3, damping: 15, stiffness: 200 };

export const SpringPreset = { common: snap };

/** The springs that animated texts, buttons and toasts share. */
export const animatedCommonConfigs = Object.freeze({
  spring: {
    mass: 0.4,
    damping: 10,
    stiffness: 188,
    restDisplacementThreshold: 0.001,
    restSpeedThreshold: 0.001,
  },
  snap,
});
