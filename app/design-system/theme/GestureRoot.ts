// Imported as a single file. The package's index runs the code of all gestures, which would delay the first screen in
// browsers.
export { default as GestureRoot } from 'react-native-gesture-handler/lib/module/components/GestureHandlerRootView';
