import { useLayoutEffect, useState } from 'react';
import type { UseModality } from './types';

interface Layer {
  element: HTMLElement;
  /** Gets the focus back when the layer closes. */
  opener: Element | null;
  onCancel: () => void;
}

const FOCUSABLE = 'a[href], button, input, textarea, select, [tabindex]';

/** Oldest first. */
const layers: Layer[] = [];

function focus(element: Element | null | undefined) {
  // Otherwise the browser would scroll to a layer that is still sliding in.
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
}

function getStops(element: HTMLElement): HTMLElement[] {
  const controls = [...element.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(
    stop => stop.tabIndex >= 0 && !stop.matches(':disabled') && stop.checkVisibility(),
  );
  return controls.length > 0 ? controls : getScrollers(element);
}

/** The scrollable parts. In a layer without controls, they get the focus, so that the arrow keys can scroll them. */
const getScrollers = (element: HTMLElement): HTMLElement[] =>
  [...element.querySelectorAll<HTMLElement>('*')].filter(
    part =>
      part.scrollHeight > part.clientHeight &&
      ['auto', 'scroll'].includes(getComputedStyle(part).overflowY),
  );

/** Moves the focus from the last control to the first on Tab, and back into the layer from anywhere else. */
function keepInside({ element }: Layer, event: KeyboardEvent) {
  const stops = getStops(element);
  const { activeElement } = document;
  const edge = event.shiftKey ? stops[0] : stops.at(-1);
  const isInside = activeElement !== element && element.contains(activeElement);
  if (isInside && activeElement !== edge) return;
  event.preventDefault();
  const next = (event.shiftKey ? stops.at(-1) : stops[0]) ?? element;
  focus(next);
  reveal(next, element);
}

/** Scrolls the control to the middle of its list. Never scrolls the layer itself, which may still be sliding in. */
function reveal(stop: HTMLElement, layer: HTMLElement) {
  const list = getScrollers(layer)
    .filter(part => part !== stop && part.contains(stop))
    .at(-1);
  if (!list) return;
  const { top, bottom, height } = stop.getBoundingClientRect();
  const frame = list.getBoundingClientRect();
  if (top < frame.top || bottom > frame.bottom) {
    list.scrollTop += top - frame.top - (frame.height - height) / 2;
  }
}

function onKeyDown(event: KeyboardEvent) {
  const top = layers.at(-1);
  // The browser's own `<dialog>`s are above every layer and handle their keys themselves.
  const isElsewhere = event.target instanceof Element && event.target.closest('dialog');
  if (!top || isElsewhere || event.isComposing) return;
  if (event.key === 'Tab') keepInside(top, event);
  if (event.key === 'Escape') top.onCancel();
}

function enter(layer: Layer) {
  // In the capture phase, because our text fields don't let their key events bubble.
  if (layers.length === 0) document.addEventListener('keydown', onKeyDown, true);
  layers.push(layer);
  const { element } = layer;
  element.inert = false;
  // A field that focuses itself keeps the focus.
  if (!element.contains(document.activeElement)) focus(element);
}

function leave(layer: Layer) {
  layers.splice(layers.indexOf(layer), 1);
  if (layers.length === 0) document.removeEventListener('keydown', onKeyDown, true);
  const { element, opener } = layer;
  for (const other of layers) if (element.contains(other.opener)) other.opener = opener;
  const { activeElement } = document;
  // The focus was inside this layer before the layer opened, so there is nothing outside to return it to.
  if (element.contains(opener)) return;
  // After this update, React would return the focus to this layer, which stays on the page while it fades out. An inert
  // layer can't get the focus.
  element.inert = true;
  if (activeElement === document.body || element.contains(activeElement)) focus(opener);
}

const getFocused = () => (typeof document === 'undefined' ? null : document.activeElement);

export const useModality: UseModality = (view, onCancel, isOn = true) => {
  const [opener] = useState(getFocused);
  // A layout effect, because a key may be pressed as soon as the layer is visible.
  useLayoutEffect(() => {
    if (typeof document === 'undefined') return undefined;
    const element = view.current as unknown as HTMLElement;
    if (!isOn) {
      element.inert = false;
      return undefined;
    }
    const layer = { element, opener, onCancel };
    enter(layer);
    return () => leave(layer);
  }, [view, opener, onCancel, isOn]);
};
