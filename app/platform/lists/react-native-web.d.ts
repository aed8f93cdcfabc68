/** The package has no types of its own. */
declare module 'react-native-web/dist/exports/InteractionManager' {
  const InteractionManager: {
    /** From now on, a timer runs the waiting work, for at most this many milliseconds at a time. */
    setDeadline(ms: number): void;
  };
  export default InteractionManager;
}
