import type { WebViewHandle } from 'app/platform/webView/types';
import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

// What the views of mounted tabs provide, by tab id. `TabPage` fills these maps.

export const tabHandleRegistry = new Map<string, WebViewHandle>();
/** The views that screenshots are taken of. */
export const viewShotRegistry = new Map<string, RefObject<HostInstance | null>>();
/** How far the tabs' pages are scrolled down, in points. */
export const viewShotOffset = new Map<string, number>();

const registries = [tabHandleRegistry, viewShotRegistry, viewShotOffset];

export function clearTabRegistries(tabId: string): void {
  for (const registry of registries) registry.delete(tabId);
}
