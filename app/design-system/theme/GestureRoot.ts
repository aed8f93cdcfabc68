// The package's index runs the code of all gestures, which the first screen of a browser would wait for.
export { default as GestureRoot } from 'react-native-gesture-handler/lib/module/components/GestureHandlerRootView';
