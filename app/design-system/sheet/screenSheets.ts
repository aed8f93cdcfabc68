import type { BottomSheetModalHandle } from './sheetHandles';

const sheets = new Set<BottomSheetModalHandle>();

/** Remembers a sheet of a screen, open or not. The answer forgets it. */
export function addScreenSheet(sheet: BottomSheetModalHandle): () => void {
  sheets.add(sheet);
  return () => void sheets.delete(sheet);
}

/** For another screen that comes up by itself. What lies over all screens, such as a site's question, stays. */
export function closeScreenSheets(): void {
  for (const sheet of sheets) sheet.dismiss();
}
