import type { WebViewHandle } from 'app/platform/webView/types';
import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

// What drawn tabs can do, by their ids. A tab's view enters itself, and leaves when it goes.

export const tabHandleRegistry = new Map<string, WebViewHandle>();
/** The views that can be made a picture of. */
export const viewShotRegistry = new Map<string, RefObject<HostInstance | null>>();
/** How far pages are scrolled down. */
export const viewShotOffset = new Map<string, number>();

const registries = [tabHandleRegistry, viewShotRegistry, viewShotOffset];

export function clearTabRegistries(tabId: string): void {
  for (const registry of registries) registry.delete(tabId);
}
