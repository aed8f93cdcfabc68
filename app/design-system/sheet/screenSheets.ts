import type { BottomSheetModalHandle } from './sheetHandles';

const sheets = new Set<BottomSheetModalHandle>();

/** Registers a sheet that belongs to a screen, open or not. Returns a function that removes it again. */
export function addScreenSheet(sheet: BottomSheetModalHandle): () => void {
  sheets.add(sheet);
  return () => void sheets.delete(sheet);
}

/**
 * Call this before another screen opens by itself, such as from a link. Sheets above all screens, such as a site's
 * request, stay open.
 */
export function closeScreenSheets(): void {
  for (const sheet of sheets) sheet.dismiss();
}
