// Imported as a single file. The package's index runs the code of all its sheets and of gestures, which would delay the
// first screen in browsers.
export { default as SheetProvider } from '@gorhom/bottom-sheet/lib/module/components/bottomSheetModalProvider';
