// The package's index runs all of its sheets' code and that of gestures, which the first screen of a
// browser would wait for.
export { default as SheetProvider } from '@gorhom/bottom-sheet/lib/module/components/bottomSheetModalProvider';
