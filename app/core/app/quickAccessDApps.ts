/*
 * Defines a quick-access dApp and the adapter that stores such dApps by first category and URL, so
 * that `game` and `a` give `game_a`.
 */
import { createEntityAdapter } from '@reduxjs/toolkit';

export interface QuickAccessDApp {
  id: string;
  title: string;
  url: string;
  icon: string;
  categories: string[];
  description: string;
}

export const quickAccessDApps = createEntityAdapter({
  selectId: ({ categories, url }: QuickAccessDApp) => `${categories[0] ?? ''}_${url}`,
});

/** Reads the collection itself, `state.app.quickAccessDApps`. */
export const { selectAll: selectAllDApps } = quickAccessDApps.getSelectors();
