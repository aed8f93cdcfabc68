/** The package has no types of its own. */
declare module 'react-native-web/dist/exports/InteractionManager' {
  const InteractionManager: {
    /** Work that waits is done by a timer from now on, for so many milliseconds at a time. */
    setDeadline(ms: number): void;
  };
  export default InteractionManager;
}
